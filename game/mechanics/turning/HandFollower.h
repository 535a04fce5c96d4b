#pragma once
#include "game/mechanics/turning/RotateObject.h"

// Turned by a hand that goes round its pivot: a plate on its nail, the hand of a clock. Its rotationSpeed is the most
// that it turns, in degrees a second.
class HandFollower : public RotateObject {
 public:
  bool pointsAtHand = false;  // with its top; off: what the hand has taken hold of stays under it
  SETTINGS(RotateObject, pointsAtHand)

  float UpdateInputRotation(Vec2 dragDelta) override;
};
