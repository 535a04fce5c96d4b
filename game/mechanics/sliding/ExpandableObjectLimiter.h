#pragma once
#include "game/objects/LevelObject.h"

class Expandable;

// Stands in the way of an expandable object, which goes no farther than to where this is. Moved, it pushes the other
// along.
class ExpandableObjectLimiter : public LevelObject {
 public:
  INNER_ENUM(LimitDirection, COMPRESSION, EXPANSION)

  Ref<Expandable> objectToLimit;
  LimitDirection direction = LimitDirection::COMPRESSION;  // the way that it bars
  bool restrictionActive = true;
  SETTINGS(LevelObject, objectToLimit, direction, restrictionActive)

 protected:
  void PhysicsStep() override;
};
