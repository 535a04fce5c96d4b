/*
 * Turns an object's flat transform into a position and an angle without scale, and writes such a
 * pose back to the object.
 */
#include "engine/physics/Pose.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"

float ShorterRadians(float angle) { return std::remainder(angle, 2 * kPi); }

Pose Pose::Of(const Affine& flat) {
  // An x axis scaled to 0 has no direction, so the y axis gives the angle: (-1, 0) reads as 90
  // degrees.
  bool hasX = flat.x.x != 0 || flat.x.y != 0;
  return {flat.at, hasX ? std::atan2(flat.x.y, flat.x.x) : std::atan2(-flat.y.x, flat.y.y)};
}

Affine Pose::Place() const {
  float cos = std::cos(angle), sin = std::sin(angle);
  return {{cos, sin}, {-sin, cos}, at};
}

static bool IsMirrored(const SceneObject* parent) { return parent && parent->Flat().Area() < 0; }

void Pose::PutOn(SceneObject& object) const {
  const SceneObject* parent = object.Parent();
  // Only the difference is added: from 170 to -170 degrees is a turn of 20. Under a mirrored
  // parent the local number has to go the other way.
  float turn = ShorterRadians(angle - Of(object.Flat()).angle) * 180 / kPi;
  if (turn != 0) object.SetLocalRotation(object.LocalRotation() + (IsMirrored(parent) ? -turn : turn));
  Vec2 place = parent ? parent->ToLocal(Vec3(at)).xy() : at;
  object.SetLocalPosition(Vec3(place, object.LocalPosition().z));
}

float Pose::TurnTo(const SceneObject& object, float degrees) {
  float turn = ShorterTurn(object.Rotation(), degrees) * kPi / 180;
  return IsMirrored(object.Parent()) ? -turn : turn;
}
