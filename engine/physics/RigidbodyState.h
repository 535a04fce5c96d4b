#pragma once
#include "engine/physics/Rigidbody.h"

// The settings of a body, which outlive it: to give them back later, also to another one.
class RigidbodyState {
 public:
  explicit RigidbodyState(const Rigidbody& body);
  void SetRigidbody(Rigidbody& body) const;         // where it was then, too
  void SetRigidbodyInPlace(Rigidbody& body) const;  // at rest where it is now

  float angularDrag, angularVelocity;  // degrees per second
  BodyType bodyType;
  std::optional<Vec2> centerOfMass;  // none: found from its colliders
  CollisionDetectionMode collisionDetectionMode;
  BodyConstraints constraints;
  float drag;
  bool freezeRotation;
  float gravityScale;
  std::optional<float> inertia;  // none: found from its colliders
  Interpolation interpolation;
  bool isKinematic;
  float mass;
  Vec2 position;
  float rotation;  // degrees
  SurfaceMaterial sharedMaterial;
  bool simulated;
  SleepMode sleepMode;
  bool useAutoMass, useFullKinematicContacts;
  Vec2 velocity;
};
