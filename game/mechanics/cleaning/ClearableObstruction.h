#pragma once
#include "game/mechanics/cleaning/CollisionGridObject.h"
#include "game/objects/DragObjectBase.h"

// Something to carry that keeps the marks below it from being wiped away.
class ClearableObstruction : public DragObjectBase, public ICollisionGrid {
 public:
  Ref<CollisionGridObject> CollisionGrid;  // its own when left empty
  SETTINGS(DragObjectBase, CollisionGrid)

  const CollisionGridObject* CollisionGridObj() const override { return CollisionGrid; }

 protected:
  void Created() override;
};
