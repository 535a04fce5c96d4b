#include "game/answers/FirstGesture.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ExpectedName.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(FirstGesture)

void FirstGesture::Started() {
  ExpectNoSlipOf(object().Get<Animator>(), trigger, *this);
  const LevelInterface* level = LevelInterface::Active();
  if (level && level->SolutionsFoundCount() > 0) object().SetActive(false);
}

void FirstGesture::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this, &FirstGesture::LevelHasComeIn);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(thing, this, &FirstGesture::LetGo);
}

void FirstGesture::LevelHasComeIn(GameEventData&) {
  const Level* running = object().GetInParents<Level>();
  if (m_isMade || !running || !m_waiting.empty()) return;
  for (LevelObject* other : std::vector(running->allLevelObjects)) {
    if (!other || other == thing || !other->Interactable()) continue;
    other->SetInteractable(false);
    m_waiting.push_back(other);
  }
}

void FirstGesture::LetGo(LevelObject& dropped) {
  if (place->Contains(dropped.object().Position().xy())) Make();
}

void FirstGesture::Make() {
  if (std::exchange(m_isMade, true)) return;
  if (auto* carried = thing.As<DragObjectBase>()) {
    constexpr float kSeconds = 0.25f;
    carried->SetDropType(DragObjectBase::DropType::None);  // it stays there
    carried->MoveObjectToPosition(Vec3(place->object().Position().xy(), carried->object().Position().z), kSeconds,
                                  Ease::OutBack);
    TheTweens.TurnTo(carried->object(), place->object().Rotation(), kSeconds);
  }
  thing->SetInteractable(false);
  thing->SetPlaced(true);
  if (auto* scene = object().Get<Animator>()) scene->SetTrigger(trigger);
}

void FirstGesture::LetIn() {
  for (LevelObject* other : std::exchange(m_waiting, {}))
    if (other) other->SetInteractable(true);
}
