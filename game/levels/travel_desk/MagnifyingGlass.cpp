#include "game/levels/travel_desk/MagnifyingGlass.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/answers/Answers.h"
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
  if (m_isPulled && !InputHelpers::InputGrab()) {
    m_isPulled = false;
    lens->SetTrigger("Flash");
  }
  const auto* glass = object().Get<DragObject>();
  if (!glass || !glass->isBeingHeld) return;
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

// ---- While it lies idle

void MagnifyingGlass::Show() {
  for (std::size_t tried = 0; tried < things.size(); ++tried) {
    const Thing& next = things[m_called++ % things.size()];
    if (!next.finishedSign->IsActive()) return next.thing->Answer();
  }
}

void MagnifyingGlass::Disabled() {
  m_swollen = nullptr;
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
