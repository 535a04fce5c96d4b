#pragma once
#include "engine/core/Component.h"

class Collider;

// Lets an object touch nothing but a few chosen colliders, and what comes into the scene later.
class ObjectPhysicsCollisionsFilter : public Component {
 public:
  std::vector<Ref<Collider>> PhysicsColliders;     // of the object
  std::vector<Ref<Collider>> ExclusiveCollisions;  // that they still touch
  SETTINGS(Component, PhysicsColliders, ExclusiveCollisions)

 protected:
  void Created() override;
};
