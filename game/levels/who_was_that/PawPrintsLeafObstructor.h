#pragma once
#include "game/mechanics/turning/RotateObject.h"

// A leaf that sticks to the floor by its stalk: the hand swings it about that, off the paw print below.
class PawPrintsLeafObstructor : public RotateObject {
 public:
  SETTINGS(RotateObject)  // rotationSpeed: the most that it turns in a frame, in degrees

  float UpdateInputRotation(Vec2 dragDelta) override;
};
