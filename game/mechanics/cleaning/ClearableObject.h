#pragma once
#include "game/objects/LevelObject.h"

class CollisionGridObject;
class ICollisionGrid;

// A mark that is wiped away: as soon as a cloth in the hand covers nearly all of it at once, while hardly anything else
// lies on it.
class ClearableObject : public LevelObject {
 public:
  Ref<CollisionGridObject> CollisionGrid;           // its own when left empty
  float ClothOverlapCleanableThreshold = 0.9f;      // the part that the cloth has to cover
  float ObstructedNormalCleanableThreshold = 0.1f;  // the part that other things may
  SETTINGS(LevelObject, CollisionGrid, ClothOverlapCleanableThreshold, ObstructedNormalCleanableThreshold)

 protected:
  void Created() override;
  void Update() override;

 private:
  bool IsBelow(const ICollisionGrid& cover) const;
  void Clear();
};
