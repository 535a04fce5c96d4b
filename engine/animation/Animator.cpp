#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/ExpectedName.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"
#include "engine/core/World.h"
#include "engine/maths/Numbers.h"

REGISTER_COMPONENT(Animator)

static std::vector<Ref<Animator>> s_running;

void Animator::Enabled() {
  World::Get().animators = &AdvanceAll;
  s_running.push_back(this);
  if (m_state >= 0) Prepare();
}

// What it did last can still be read, and what is set meanwhile counts from the new start.
void Animator::Disabled() {
  std::erase(s_running, this);
  if (!keepsState && !object().IsActive()) m_startsAnew = true;
}

// What is made in the midst of a frame only shows its first pose in it: whoever switches it off as all start does so
// before any of its events, but for those at 0.
void Animator::AdvanceAll() {
  for (const Ref<Animator>& animator : std::vector(s_running))
    if (animator && animator->IsRunning())
      World::Guard(animator, "its animation", [&] {
        const float frame = animator->realTime ? TheClock.realFrame : TheClock.frame;
        animator->Advance(animator->m_hasStarted ? frame : 0);
      });
}

// ---- Starting

void Animator::Rebind() {
  m_startsAnew = true;
  Prepare();
}

void Animator::Prepare() {
  if (!m_startsAnew && controller == m_held) return;
  m_startsAnew = false;
  m_held = controller;
  m_parameters.clear();
  if (m_held)
    for (const AnimatorController::Parameter& parameter : m_held->parameters) m_parameters.push_back(parameter.start);
  m_state = -1;
  ++m_entries;  // whoever is under way sees that its state has gone
  m_clip = nullptr;
  m_bindings.clear();
  std::vector<Touched> touched = std::exchange(m_touched, {});
  std::reverse(touched.begin(), touched.end());  // a value that two names mean was first found by the earlier one
  for (Touched& found : touched) {
    if (!found.value.Exists()) continue;
    if (found.other) found.value.SetOther(found.other.get());
    else found.value.Set(found.value.Meant(found.keys));
  }
  if (m_state < 0 && m_held && !m_held->states.empty()) Enter(0, 0, 0);
}

// ---- Parameters and states

void Animator::Set(std::string_view name, float value, bool isTrigger) {
  Prepare();
  int known = m_held ? m_held->FindParameter(name, isTrigger) : -1;
  if (known >= 0) m_parameters[known] = value;
}

float Animator::GetFloat(std::string_view name) {
  Prepare();
  int known = m_held ? m_held->FindParameter(name) : -1;
  return known >= 0 ? m_parameters[known] : 0;
}

void Animator::CrossFade(std::string_view state, float seconds, float normalizedTime) {
  Prepare();
  int found = m_held ? m_held->FindState(state) : -1;
  if (found < 0) return ExpectName(this, std::string(state), *this);
  bool wasNew = m_isEntryNew || found != m_state;
  Enter(found, normalizedTime, seconds);
  m_isEntryNew = wasNew;
}

bool Animator::IsNumeric(int place) const {
  return place >= 0 && m_touched[place].value.Exists() && m_touched[place].value.What().count;
}

void Animator::Enter(int state, float normalizedTime, float blendSeconds) {
  m_state = state;
  m_isEntryNew = true;
  ++m_entries;
  m_clip = PlayedClip(m_held->states[state]);
  Bind();
  m_blendSeconds = blendSeconds;
  m_blendPassed = 0;
  m_blendFrom.clear();
  if (blendSeconds > 0)
    for (int place : m_bindings[m_binding].values)
      m_blendFrom.push_back(IsNumeric(place) ? m_touched[place].value.Get() : Numbers());

  bool isBackwards = StateSpeed() * speed < 0;
  if (normalizedTime == 0 && isBackwards) normalizedTime = 1;
  m_playhead = normalizedTime * Length();
  m_isFresh = normalizedTime == (isBackwards ? 1 : 0);
  m_isShown = false;
}

// A behaviour may do anything, also play another state or destroy the animator.
void Animator::ReportEntry() {
  m_isEntryNew = false;
  Asset<AnimatorController> held = m_held;
  Ref<Animator> self = this;
  float seconds = static_cast<float>(Length());
  for (const auto& behaviour : held->states[m_state].behaviours)
    if (self) behaviour->Entered(*this, seconds);
}

bool Animator::IsDue(int index) const {
  const AnimatorController::State& state = m_held->states[index];
  const AnimatorController::State& present = m_held->states[m_state];
  bool isAsked = state.trigger >= 0 ? m_parameters[state.trigger] != 0 : index != m_state;
  bool mayLeave = state.from.empty() ? state.trigger >= 0 || present.then < 0
                                     : std::find(state.from.begin(), state.from.end(), m_state) != state.from.end();
  return isAsked && mayLeave &&
         std::all_of(state.when.begin(), state.when.end(), [&](const AnimatorController::Condition& condition) {
           float value = m_parameters[condition.parameter];
           return condition.comparison == '<'   ? value < condition.value
                  : condition.comparison == '>' ? value > condition.value
                                                : value == condition.value;
         });
}

bool Animator::TakeTransition() {
  for (int i = 0; i < static_cast<int>(m_held->states.size()); ++i) {
    if (!IsDue(i)) continue;
    const AnimatorController::State& state = m_held->states[i];
    if (state.trigger >= 0) m_parameters[state.trigger] = 0;
    Enter(i, 0, state.blend);
    return true;
  }
  return false;
}

// ---- Time

float Animator::StateSpeed() const {
  const AnimatorController::State& state = m_held->states[m_state];
  return state.speed * (state.speedParameter >= 0 ? m_parameters[state.speedParameter] : 1);
}

void Animator::Advance(float seconds) {
  Prepare();
  if (m_state < 0) return;
  constexpr int mostSteps = 100;  // states without length may lead in a circle
  Ref<Animator> self = this;
  std::size_t transitions = 0;
  double left = seconds;
  for (int i = 0; i < mostSteps && self && m_state >= 0 && left >= 0; ++i) {
    if (m_isEntryNew) ReportEntry();
    else if (transitions >= m_held->states.size() || !TakeTransition()) left = MovePlayhead(left);
    else ++transitions;
  }
}

// Answers how much of the time is left for the next state; below 0 when this one goes on. What the pose switches and
// what the events call may do anything.
double Animator::MovePlayhead(double seconds) {
  const AnimatorController::State& state = m_held->states[m_state];
  const int next = state.then, entry = m_entries;
  const bool isDriven = state.timeParameter >= 0;
  const double from = m_playhead, velocity = speed * StateSpeed(), end = velocity > 0 ? Length() : 0;
  m_playhead = isDriven ? m_parameters[state.timeParameter] * Length() : from + seconds * velocity;
  double left = velocity ? (m_playhead - end) / velocity : -1;
  bool hasEnded = next >= 0 && !isDriven && left >= 0;
  if (hasEnded) m_playhead = end;

  Ref<Animator> self = this;
  Asset<AnimationClip> clip = m_clip;  // it holds the events
  std::vector<const AnimationClip::Event*> passed;
  if (clip && !isDriven) passed = clip->EventsBetween(from, m_playhead, m_isFresh);
  m_isFresh = false;
  m_blendPassed += static_cast<float>(seconds);
  ShowPose();
  for (const AnimationClip::Event* event : passed)
    if (self) Call(*event);

  if (!self) return -1;
  if (entry != m_entries) return 0;  // another state has begun: its pose is to be seen in this frame
  if (hasEnded) Enter(next, 0, m_held->states[next].blend);
  return hasEnded ? left : -1;
}

void Animator::Call(const AnimationClip::Event& event) {
  std::vector<Ref<Component>> components(object().Components().begin(), object().Components().end());
  std::vector<std::string> operations;
  bool isKnown = false;
  for (const Ref<Component>& component : components) {
    if (!component) continue;
    for (const std::string& name : component->Class().OperationNames()) operations.push_back(name);
    if (!component->Class().FindOperation(event.operation)) continue;
    isKnown = true;
    component->Call(event.operation, event.argument);
  }
  // What only the game can do, such as playing a sound, needs no component beside this: it comes with the first call.
  const ComponentClass* helper = isKnown ? nullptr : ComponentClass::Find("Anim" + event.operation);
  if (helper) return void(object().Add(helper)->Call(event.operation, event.argument));
  if (!isKnown) LogError(event.source + ": " + Title() + ": " + NotKnown("operation", event.operation, operations));
}

// ---- The pose

void Animator::Bind() {
  for (m_binding = 0; m_binding < m_bindings.size(); ++m_binding)
    if (m_bindings[m_binding].clip == m_clip) return;
  std::vector<int> values;
  if (m_clip)
    for (const AnimationClip::Track& track : m_clip->tracks) values.push_back(PlaceOf(track.what));
  m_bindings.push_back({m_clip, std::move(values)});
}

int Animator::PlaceOf(const AnimatedValue& what) {
  for (std::size_t i = 0; i < m_touched.size(); ++i)
    if (m_touched[i].value.What() == what) return static_cast<int>(i);
  LiveValue value(what, object());
  if (!value.Exists()) {
    LogError(what.source + ": there is no such thing at " + Title());
    return -1;
  }
  if (what.count) m_touched.push_back({value, value.KeysAsFound(), nullptr});
  else m_touched.push_back({value, {}, value.GetOther()});
  return static_cast<int>(m_touched.size()) - 1;
}

void Animator::ShowPose() {
  if (!m_clip) return;
  float time = m_clip->PoseTime(m_playhead);
  if (m_isShown && time == m_shownTime) return;
  bool isBlending = m_blendPassed < m_blendSeconds;
  m_isShown = !isBlending;
  m_shownTime = time;

  std::vector<std::pair<LiveValue, std::shared_ptr<const void>>> switches;  // last, since they run hooks
  const std::vector<int>& values = m_bindings[m_binding].values;
  for (std::size_t i = 0; i < values.size(); ++i) {
    if (values[i] < 0 || !m_touched[values[i]].value.Exists()) continue;
    LiveValue& value = m_touched[values[i]].value;
    const AnimationClip::Track& track = m_clip->tracks[i];
    if (track.what.IsSwitch()) {
      switches.push_back({value, track.KeyAt(time).other});
    } else if (!track.what.count) {
      value.SetOther(track.KeyAt(time).other.get());
    } else {
      Numbers numbers = value.Meant(track.At(time));
      for (int n = 0; isBlending && n < track.what.count; ++n) {
        bool turns = track.what.kind == AnimatedValue::Kind::Rotation;
        float way = turns ? ShorterTurn(m_blendFrom[i][n], numbers[n]) : numbers[n] - m_blendFrom[i][n];
        numbers[n] -= way * (1 - m_blendPassed / m_blendSeconds);
      }
      value.Set(numbers);
    }
  }
  for (auto& [value, isOn] : switches)
    if (value.Exists()) value.SetOther(isOn.get());
}

// ---- Clips

AnimatorState Animator::CurrentState() {
  if (m_state < 0) Prepare();
  if (m_state < 0) return {};
  float length = static_cast<float>(Length());
  return {m_held->states[m_state].name, m_clip, length, length > 0 ? static_cast<float>(m_playhead / length) : 1};
}

Asset<AnimationClip> Animator::PlayedClip(const AnimatorController::State& state) const {
  for (auto& [name, clip] : m_replaced)
    if (state.clip && state.clip->name == name) return clip;
  return state.clip;
}

std::vector<Asset<AnimationClip>> Animator::Clips() const {
  std::vector<Asset<AnimationClip>> clips;
  if (controller)
    for (const AnimatorController::State& state : controller->states)
      if (state.clip) clips.push_back(PlayedClip(state));
  return clips;
}

bool Animator::ReplaceClip(std::string_view name, Asset<AnimationClip> by) {
  Prepare();
  auto bears = [&](const AnimatorController::State& state) { return state.clip && state.clip->name == name; };
  if (!m_held || std::none_of(m_held->states.begin(), m_held->states.end(), bears)) return false;
  std::erase_if(m_replaced, [&](auto& replaced) { return replaced.first == name; });
  m_replaced.push_back({std::string(name), by});
  if (m_state < 0 || !bears(m_held->states[m_state])) return true;
  double part = Length() > 0 ? m_playhead / Length() : 0;
  m_clip = by;
  Bind();
  m_playhead = part * Length();
  m_blendSeconds = 0;
  m_isShown = false;
  return true;
}
