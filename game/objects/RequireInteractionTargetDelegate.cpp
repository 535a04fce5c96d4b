#include "game/objects/RequireInteractionTargetDelegate.h"

#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(RequireInteractionTargetDelegate)

void RequireInteractionTargetDelegate::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &RequireInteractionTargetDelegate::ObjectClicked);
}

void RequireInteractionTargetDelegate::ObjectClicked(GameEventData& data) {
  if (LevelObjects.empty() && LevelInterface::Active()) LevelObjects = LevelInterface::Active()->allLevelObjects();
  LevelObject* clicked = data.LevelObject;
  if (clicked && Helpers::Contains(LevelObjects, clicked) && !Helpers::Contains(m_interactedObjects, clicked))
    m_interactedObjects.push_back(clicked);
}

bool RequireInteractionTargetDelegate::PermitTargetDetection(DragObject& dragObj, Collider&, GameObjectSets*) {
  return !Helpers::Contains(LevelObjects, &dragObj) || Helpers::Contains(m_interactedObjects, &dragObj);
}
