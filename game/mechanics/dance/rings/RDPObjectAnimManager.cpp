/*
 * Keeps a queue of steps for one ring or child and takes them in time with the song, one at each
 * step of beatsPerAnim beats. Others queue entrances, moves, wiggles, pauses and exits; Update
 * notices the end of a move and begins the next step. Running tweens are kept in m_animations, and
 * whether one still runs decides if a step is late. With the queue empty, a placed object may
 * wiggle. A ring starts its exit strategy when its dance is solved.
 */
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SongClock.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/exits/ExitStrategy.h"
#include "game/mechanics/dance/rings/RadialChild.h"
#include "game/mechanics/dance/rings/RadialDance.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(RDPObjectAnimManager)

void RDPObjectAnimManager::Created() {
  // Step lengths are divided by this, and a step of no beats would have no beginning.
  if (beatsPerAnim > 0) return;
  LogError(Title() + " needs a positive beatsPerAnim, not " + std::to_string(beatsPerAnim));
  beatsPerAnim = 1;
}

void RDPObjectAnimManager::Started() {
  m_attachedTo = object().Get<LevelObject>();
  m_dance = object().GetInParents<RadialDance>();
}

void RDPObjectAnimManager::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &RDPObjectAnimManager::PlayPlacedAnimation);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this,
                                                                         &RDPObjectAnimManager::PlayExitAnimation);
}

// ---- What is asked for

void RDPObjectAnimManager::SetEntrance(Vec2 location, float extraDelay) {
  TweenDescription entrance = entranceAnimSetting;
  // The entrance's own delay is replaced, not added to.
  entrance.delay = extraDelay;
  m_steps.push_back({AnimationState::ENTRANCE, location, entrance, {}});
}

void RDPObjectAnimManager::SetupMovement(Vec2 location, const TweenDescription& description) {
  m_steps.push_back({AnimationState::MOVING, location, description, {}});
}

void RDPObjectAnimManager::QueueWiggle(int times) {
  while (times-- > 0) m_steps.push_back({AnimationState::PLACED, {}, {}, {}});
}

void RDPObjectAnimManager::QueueExit(Callback<> exit) {
  m_steps.push_back({AnimationState::EXIT, {}, {}, std::move(exit)});
}

// A pause is a step that does nothing when its turn comes.
void RDPObjectAnimManager::QueuePause(int steps) {
  while (steps-- > 0) m_steps.push_back({AnimationState::NOT_SET, {}, {}, {}});
}

void RDPObjectAnimManager::SetGlobalDelay(float seconds) {
  constexpr float kMost = 1000;
  // Rounded up to whole steps: if a step lasts 0.5 s, 1.2 s hold back 3. The cap comes before the
  // conversion, so a huge delay cannot overflow the int. Further calls add up.
  if (seconds > 0)
    m_heldBack += static_cast<int>(std::min(kMost, std::ceil(seconds / SongClock::Get().Seconds(beatsPerAnim))));
}

void RDPObjectAnimManager::ClearTargetLocList() {
  TheTweens.Cancel(m_move);
  // Entrances, wiggles, pauses and exits stay in the queue.
  std::erase_if(m_steps, [](const Step& step) { return step.state == AnimationState::MOVING; });
}

void RDPObjectAnimManager::RevealObject(float time, float delay) {
  auto* picture = object().Get<SpriteRenderer>();
  // Nothing to do without a picture, or with one already fully opaque.
  if (!picture || picture->color.a == 1) return;
  auto show = [picture = Ref(picture)](float alpha, float) {
    if (picture) picture->color.a = alpha;
  };
  SetAnimating(TheTweens.Value(picture->color.a, 1, time,
                               {.ease = Ease::InQuad, .delay = delay, .onStep = {this, show}, .on = &object()}));
}

void RDPObjectAnimManager::RunPlacedAnimation() { m_isPlacedIdling = true; }

// Wiggles at once, without waiting for the beat, unless something still runs.
void RDPObjectAnimManager::Nudge() {
  if (!IsAnimating()) Wiggle();
}

void RDPObjectAnimManager::SetAnimating(TweenId animation) {
  // Finished tweens are dropped here, so the list does not grow with each new one.
  std::erase_if(m_animations, [](TweenId id) { return !TheTweens.IsRunning(id); });
  m_animations.push_back(animation);
}

bool RDPObjectAnimManager::IsAnimating() const {
  return std::any_of(m_animations.begin(), m_animations.end(), [](TweenId id) { return TheTweens.IsRunning(id); });
}

bool RDPObjectAnimManager::MovesForward() const {
  // Whoever follows a syncObject takes its side, so that both wiggle the same way.
  if (syncObject && syncObject != this) return syncObject->MovesForward();
  // Alternates from step to step: with 2 beats a step, beat 5 lies in step 2, which is even and
  // goes forward, and beat 7 in step 3, which goes back.
  return std::fmod(std::floor(SongClock::Get().Beats() / beatsPerAnim), 2) == 0;
}

// ---- Step by step

void RDPObjectAnimManager::Update() {
  // Looked at before the next step, which could start another move and so hide that this one has
  // ended.
  if (m_isMoving && !IsAnimating()) MovementFinished();
  if (StepBegins()) TakeStep();
}

bool RDPObjectAnimManager::StepBegins() {
  // An immediate step waits neither for the beat nor for the steps held back.
  if (!m_steps.empty() && m_steps.front().tween.forceImmediate) return true;
  // The count goes down where a step of the song begins, not in each frame. Held back by 3, the
  // queue lets three beginnings pass and goes on at the fourth.
  return SongClock::Get().StepBegins(beatsPerAnim) && (m_heldBack == 0 || m_heldBack-- == 0);
}

// Before the dance is solved, nobody is to wait for a move that comes too late, unless it must be. After it, everybody
// has to leave.
void RDPObjectAnimManager::TakeStep() {
  if (m_steps.empty()) return Idle();
  const bool mustBe = m_steps.front().state == AnimationState::ENTRANCE || m_steps.front().tween.forceImmediate;
  const bool isLate = !mustBe && IsAnimating();
  // Once solved, a late step stays in the queue and is tried again at the next beginning. Before
  // that, it is taken out below and dropped.
  if (isLate && DanceIsSolved()) return;
  // A copy, since pop_front destroys the original.
  const Step step = m_steps.front();
  m_steps.pop_front();
  if (isLate) return;
  if (step.state == AnimationState::NOT_SET) return;
  if (step.state == AnimationState::PLACED) Wiggle();
  else if (step.state == AnimationState::EXIT) step.exit();
  else Move(step);
}

void RDPObjectAnimManager::Move(const Step& step) {
  m_hasEntered = m_isMoving = true;
  // The former move would otherwise pull the object to its old goal at the same time.
  TheTweens.Cancel(m_move);
  const Vec3 to(step.location, object().LocalPosition().z);
  m_move = TheTweens.MoveLocal(object(), to, step.tween.time, step.tween.Options());
  SetAnimating(m_move);
  if (auto* child = object().Get<RadialChild>()) child->TakeAlong(step.tween);
}

void RDPObjectAnimManager::MovementFinished() {
  m_isMoving = false;
  auto* child = object().Get<RadialChild>();
  // The hand gets a child back when its move is over, but not once the dance is solved and it is
  // to leave.
  if (child && !DanceIsSolved()) child->SetInteractable(true);
}

// ---- Placed

void RDPObjectAnimManager::Idle() {
  // Forgotten while it is not placed, so that it wiggles again when it is placed anew.
  if (!m_attachedTo || !m_attachedTo->Placed()) return void(m_hasWiggled = false);
  const bool isReady = m_hasEntered && !IsAnimating() && (m_isPlacedIdling || autoCheckIdle);
  // Without loopIdle one wiggle is enough; with it, another follows at each free step.
  if (placedAnimation == AnimationOption::NO_ANIM || !isReady || (m_hasWiggled && !loopIdle)) return;
  m_hasWiggled = true;
  Wiggle();
}

void RDPObjectAnimManager::Wiggle() {
  const float by = MovesForward() ? idleForwardRotationAmount : -idleBackwardRotationAmount;
  // Swings out and back along half a sine: with by at 10, it is 10 degrees off halfway and 0 at
  // the end. Each call adds just the difference to the last, so other turns in the meantime are
  // kept.
  auto turn = [this, by, before = 0.0f](float part, float) mutable {  // the hand may turn it meanwhile
    const float now = by * HeadingOf(180 * part).sin;
    object().SetLocalRotation(object().LocalRotation() + now - std::exchange(before, now));
  };
  TweenOptions options = idleSettings.Options();
  options.onStep = {this, turn};
  options.on = &object();
  SetAnimating(TheTweens.Value(0, 1, idleSettings.time, options));
}

void RDPObjectAnimManager::PlayPlacedAnimation(GameEventData& data) {
  if (!data.LevelObject) return;
  auto* ring = object().Get<RadialObject>();
  // On a ring, the last of its children to be placed counts as well as the ring itself.
  const bool isOwnChild = ring && ring->Has(data.LevelObject);
  if (data.LevelObject == m_attachedTo || (isOwnChild && LevelObject::AreAllPlaced(ring->radialObjects)))
    RunPlacedAnimation();
}

// ---- Its exit

bool RDPObjectAnimManager::DanceIsSolved() const { return m_dance && m_dance->IsSolved; }

void RDPObjectAnimManager::PlayExitAnimation(GameEventData& data) {
  auto* ring = object().Get<RadialObject>();
  // Other dances are heard here too; the event has to come from the dance this ring belongs to,
  // and that dance has to be solved.
  if (!ring || !m_dance || data.ObjectController != m_dance || !DanceIsSolved() || !m_dance->Has(*ring)) return;
  // Marks the exit as begun, so a repeated event does not run the strategy again.
  if (std::exchange(m_hasExited, true)) return;
  if (exitAnimation) exitAnimation->RunExit(*ring);
  else LogError(Title() + " has no exitAnimation, so the next dance never comes");
}
