#pragma once
#include "engine/core/Component.h"

class Collider;

// Lets the colliders of one list pass through those of the other.
class IgnoreColliders : public Component {
 public:
  std::vector<Ref<Collider>> collidersA, collidersB;
  SETTINGS(Component, collidersA, collidersB)

 protected:
  void Started() override;
};
