#pragma once
#include "engine/core/Component.h"

// Turns steadily, as a fan does, or only until it faces a direction.
class Rotate : public Component {
 public:
  bool Constant = false;
  float RotateSpeed = 360;  // degrees per second, in real time for what belongs to the interface
  Vec3 LookRotation;        // the direction to face: 0, 0, 1 is upright, and at 0, 0, 0 it never turns
  SETTINGS(Component, Constant, RotateSpeed, LookRotation)

 protected:
  void Update() override;
};
