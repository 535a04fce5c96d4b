#include "game/levels/travel_desk/MagnifyingGlass.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/behaviours/motion/Hop.h"
#include "game/events/GameEventManager.h"
#include "game/input/InputHelpers.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MagnifyingGlass)

void MagnifyingGlass::Started() { m_home = object().LocalPosition(); }

void MagnifyingGlass::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(object(), this, &MagnifyingGlass::LeftOn);
  for (const Thing& seen : things)
    GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(seen.thing->object(), this, &MagnifyingGlass::Touched);
}

// ---- What lies below it

const MagnifyingGlass::Thing* MagnifyingGlass::Below() const {
  constexpr float lens = 1.3f;
  for (const Thing& seen : things)
    if (!seen.finishedSign->IsActive() && Length((seen.thing->object().Position() - object().Position()).xy()) < lens)
      return &seen;
  return nullptr;
}

void MagnifyingGlass::Grow(const Thing* seen, float size, float seconds) {
  if (seen) TheTweens.Scale(seen->thing->object(), {size, size, 1}, seconds, {.ease = Ease::OutBack});
}

void MagnifyingGlass::Update() {
  constexpr float swollen = 1.35f, swells = 0.35f;
  if (m_pulled && !InputHelpers::InputGrab()) SlippedAway(*std::exchange(m_pulled, nullptr));
  const auto* glass = object().Get<DragObject>();
  if (!glass || !glass->isBeingHeld) return;
  TheTweens.Cancel(m_leap);
  const Thing* below = Below();
  if (below == m_swollen) return;
  Grow(m_swollen, 1, swells);
  Grow(below, swollen, swells);
  if (below) below->thing->Answer();
  m_swollen = below;
}

void MagnifyingGlass::LeftOn(DragObject&) {
  constexpr float enlarged = 1.8f, grows = 0.9f;
  Grow(Below(), enlarged, grows);
}

// ---- While the hand pulls at them instead

void MagnifyingGlass::Touched(ClickTrigger& trigger) { m_pulled = &trigger.object(); }

void MagnifyingGlass::SlippedAway(const SceneObject& thing) {
  lens->SetTrigger("Flash");
  const bool wasOfUse = std::ranges::any_of(things, [](const Thing& seen) { return seen.finishedSign->IsActive(); });
  if (++m_slips > 1 && !wasOfUse && !TheTweens.IsRunning(m_leap)) LeapTowards(thing);
}

void MagnifyingGlass::LeapTowards(const SceneObject& thing) {
  constexpr float part = 0.7f, furthest = 2.5f, rise = 0.5f, seconds = 0.4f;
  const Vec2 from = object().LocalPosition().xy(), way = thing.LocalPosition().xy() - from;
  const Vec2 to = from + Unit(way) * std::min(Length(way) * part, furthest);
  const auto leapBack = [=, this] { m_leap = Hop(object(), from, rise, seconds); };
  m_leap = Hop(object(), to, rise, seconds, {this, leapBack});
}

// ---- While it lies idle

void MagnifyingGlass::Show() {
  for (std::size_t tried = 0; tried < things.size(); ++tried) {
    const Thing& next = things[m_called++ % things.size()];
    if (!next.finishedSign->IsActive()) return next.thing->Answer();
  }
}

void MagnifyingGlass::Disabled() {
  m_swollen = nullptr;
  TheTweens.Cancel(m_leap);
  for (const Thing& seen : things) {
    TheTweens.CancelAll(seen.thing->object());
    seen.thing->object().SetLocalScale({1, 1, 1});
  }
  auto* glass = object().Get<DragObject>();
  if (!glass) return;
  glass->FlushTargets();
  glass->snapped = false;
  object().SetLocalPosition(m_home);
}
