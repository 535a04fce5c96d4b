#include "game/objects/StationaryDragObjectTargetDelegate.h"

#include <algorithm>

#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(StationaryDragObjectTargetDelegate)

void StationaryDragObjectTargetDelegate::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(
      this, &StationaryDragObjectTargetDelegate::LevelHasEntered);
}

bool StationaryDragObjectTargetDelegate::PermitTargetDetection(DragObject&, Collider&, GameObjectSets*) {
  return m_levelFinishedEntering && std::ranges::none_of(StationaryDragObjects, [](const DragObject* thing) {
           return thing && thing->isBeingHeld;
         });
}
