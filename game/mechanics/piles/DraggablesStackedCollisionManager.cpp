#include "game/mechanics/piles/DraggablesStackedCollisionManager.h"

#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(DraggablesStackedCollisionManager)

void DraggablesStackedCollisionManager::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this,
                                                                &DraggablesStackedCollisionManager::ObjectDropped);
}

void DraggablesStackedCollisionManager::ObjectDropped(GameEventData& data) {
  const auto* dropped = data.LevelObject.As<DragObject>();
  auto owns = [&](DraggablesStacked* controller) {
    return controller && Helpers::Contains(controller->dragObjects, dropped);
  };
  if (!dropped || std::none_of(StackControllers.begin(), StackControllers.end(), owns)) return;
  for (DraggablesStacked* controller : StackControllers) {
    if (!controller || owns(controller)) continue;
    const bool isInPile = controller->PointIsWithinAnyStack(dropped->objectPos.xy());
    for (DragObject* other : controller->dragObjects)
      if (other) Helpers::IgnoreCollision(dropped->collider, other->collider, isInPile);
  }
}
