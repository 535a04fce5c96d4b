#pragma once
#include "game/mechanics/turning/RotateObject.h"

// The wheel at the edge of a microscope: the hand rolls it up and down. Its range lies within 0 to 360 degrees.
class MicroscopeEdge_RotateObject : public RotateObject {
 public:
  SETTINGS(RotateObject)  // rotationSpeed: degrees a second, for a hand that is fast enough

  float UpdateInputRotation(Vec2 dragDelta) override;
};
