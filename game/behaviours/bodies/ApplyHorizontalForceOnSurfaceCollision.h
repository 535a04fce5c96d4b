#pragma once
#include "engine/core/Component.h"

// Gives a body a push to the left or to the right, by chance, when it lands on a surface.
class ApplyHorizontalForceOnSurfaceCollision : public Component {
 public:
  float forceAmount = 1;
  SETTINGS(Component, forceAmount)

 protected:
  void ContactBegin(const Contact& contact) override;
};
