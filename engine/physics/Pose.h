#pragma once
#include "engine/maths/Geometry.h"

class SceneObject;

// A body's place for the solver, which knows no scales. It is read from the axes, since a mirrored parent turns the
// other way than its number says.
struct Pose {
  Vec2 at;
  float angle = 0;  // radians

  static Pose Of(const Affine& flat);
  Affine Place() const;
  void PutOn(SceneObject& object) const;                          // its scale and depth stay
  static float TurnTo(const SceneObject& object, float degrees);  // the shorter way to that world rotation
  bool operator==(const Pose& other) const { return Same(at, other.at) && angle == other.angle; }
};
float ShorterRadians(float angle);  // the same direction in [-pi, pi]
