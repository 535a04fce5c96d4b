#include "game/levels/travel_desk/MagnifyingGlass.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MagnifyingGlass)

void MagnifyingGlass::Started() {
  m_glass = object().Get<DragObject>();
  m_home = object().LocalPosition();
}

void MagnifyingGlass::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_TriggerClicked>(this, &MagnifyingGlass::Touched);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(object(), this, &MagnifyingGlass::LetGo);
}

void MagnifyingGlass::Disabled() {
  if (!m_glass) return;
  m_glass->FlushTargets();
  m_glass->snapped = false;
  object().SetLocalPosition(m_home);
}

void MagnifyingGlass::Touched(GameEventData& data) {
  const SceneObject& touched = data.Trigger->object();
  for (const Thing& one : things)
    if (&one.thing->object() == &touched && !one.finishedSign->IsActive() && !m_glass->isBeingHeld) LookAt(one);
}

void MagnifyingGlass::LetGo(DragObject& glass) {
  constexpr float still = 0.3f;
  const bool wasOnlyTouched = Length((glass.object().Position() - glass.initialObjectPos).xy()) < still;
  if (!wasOnlyTouched || glass.InsideTarget() || glass.IsSliding()) return;
  auto goOn = [this] {
    const Thing* next = m_glass->IsAtRest() ? Next() : nullptr;
    if (next) LookAt(*next);
  };
  constexpr float untilItLies = 0.1f;
  TheTweens.Call(untilItLies, {this, goOn}, {.on = &object()});
}

void MagnifyingGlass::LookAt(const Thing& thing) {
  m_glass->SlideTo(Vec3(thing.thing->object().Position().xy(), object().Position().z));
}

const MagnifyingGlass::Thing* MagnifyingGlass::Next() {
  for (std::size_t tried = 0; tried < things.size(); ++tried) {
    const Thing& next = things[m_called++ % things.size()];
    if (!next.finishedSign->IsActive()) return &next;
  }
  return nullptr;
}

void MagnifyingGlass::Show() {
  const Thing* next = Next();
  if (!next) return;
  if (wish) wish->sprite = next->thing->object().Get<SpriteRenderer>()->sprite;
  next->thing->Answer();
}
