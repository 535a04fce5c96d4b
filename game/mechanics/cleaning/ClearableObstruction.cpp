#include "game/mechanics/cleaning/ClearableObstruction.h"

REGISTER_COMPONENT(ClearableObstruction)

void ClearableObstruction::Created() {
  DragObjectBase::Created();
  if (!CollisionGrid) CollisionGrid = object().Get<CollisionGridObject>();
  if (!CollisionGrid) CollisionGrid = object().Add<CollisionGridObject>();
}
