#include "game/answers/LastGesture.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/ExpectedName.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/DraggablesBase.h"

REGISTER_COMPONENT(LastGesture)

void LastGesture::Started() {
  SetObjects(std::vector{thing}, false, false);
  RegisterObjectController();
  ExpectNoSlipOf(object().Get<Animator>(), trigger, *this);
}

void LastGesture::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &LastGesture::SomethingSolved);
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &LastGesture::Pressed);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(thing, this, &LastGesture::LetGo);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(others, this, &LastGesture::LetGo);
}

void LastGesture::SomethingSolved(GameEventData&) { AskForIt(); }

void LastGesture::Pressed(GameEventData& data) {
  const Level* running = object().GetInParents<Level>();
  auto* asks = thing ? thing->object().Get<Answers>() : nullptr;
  if (!m_isDue || IsSolved || !running || !asks) return;
  const auto isTouched = [&](const LevelObject* settled) {
    return settled && settled->object().IsActive() && !settled->Interactable() && settled->collider &&
           settled->collider->Contains(data.Position);
  };
  if (std::ranges::any_of(running->allLevelObjects, isTouched)) asks->Answer();
}

void LastGesture::Update() {
  if (m_waitsForHand) AskForIt();
  const auto* carried = thing.As<DragObjectBase>();
  if (place && carried && carried->wasInteractedWith && carried->IsAtRest()) LetGo(*thing);  // it was there before
}

void LastGesture::AskForIt() {
  const Level* running = object().GetInParents<Level>();
  m_waitsForHand = false;
  if (m_isDue || !running) return;
  const auto isDone = [this](auto& puzzle) { return !puzzle || puzzle == this || puzzle->IsSolved; };
  if (dependencies.empty() ? !std::ranges::all_of(running->objectControllers, isDone) : !AreDependenciesSolved())
    return;
  const auto isHeld = [this](const LevelObject* settled) {
    const auto* taken = dynamic_cast<const DragObjectBase*>(settled);
    return taken && taken != thing && taken->isBeingHeld;
  };
  m_waitsForHand = std::ranges::any_of(running->allLevelObjects, isHeld);  // or what it has taken since stays there
  if (m_waitsForHand) return;
  m_isDue = true;
  for (LevelObject* settled : std::vector(running->allLevelObjects))
    if (settled && settled != thing && !Helpers::Contains(others, settled)) settled->SetInteractable(false);
  for (ObjectController* puzzle : running->objectControllers)  // nor do they leave their places as they come to rest
    if (auto* draggables = dynamic_cast<DraggablesBase*>(puzzle)) draggables->SetDoPassiveDetection(false);
  if (thing) thing->SetInteractable(true);
  if (auto* scene = object().Get<Animator>()) scene->SetTrigger(trigger);
}

Vec2 LastGesture::RestFor(Vec2 dropped) const {
  const auto way = [dropped](const SceneObject* hook) { return Length(hook->Position().xy() - dropped); };
  const auto nearest = std::ranges::min_element(hooks, {}, way);
  return (nearest == hooks.end() ? place->object() : **nearest).Position().xy();
}

void LastGesture::LetGo(LevelObject& dropped) {
  if (!m_isDue || IsSolved) return;
  if (!place) return Report(dropped.Placed());
  if (!place->Contains(dropped.object().Position().xy())) return;
  if (auto* carried = dynamic_cast<DragObjectBase*>(&dropped)) {
    constexpr float kSeconds = 0.3f;
    carried->SetDropType(DragObjectBase::DropType::None);  // it stays there
    const Vec3 rest(RestFor(carried->object().Position().xy()), carried->object().Position().z);
    carried->MoveObjectToPosition(rest, kSeconds, Ease::OutBack);
    TheTweens.TurnTo(carried->object(), place->object().Rotation(), kSeconds);
  }
  dropped.SetPlaced(true);
  Report(true);
}
