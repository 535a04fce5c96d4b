#pragma once
#include "engine/core/Component.h"

// Water in the area of its object's collider. It lifts and slows the bodies in it, as far as they are below the
// surface. Each step reads the settings.
class Liquid : public Component {
 public:
  float surfaceLevel = 0;  // height in the object's own plane
  float density = 2;       // a body of mass 1 and area 1 swims half under
  float linearDrag = 5;
  float angularDrag = 5;

  SETTINGS(Component, surfaceLevel, density, linearDrag, angularDrag)

 protected:
  void Enabled() override;
  void Disabled() override;
};
