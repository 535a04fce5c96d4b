#pragma once
#include <box2d/b2_math.h>

#include <cmath>
#include <vector>

#include "engine/physics/Pose.h"

class b2Body;
class b2Fixture;
class b2MotorJoint;
class b2Joint;

// What the solver keeps of a live Rigidbody.
struct SolidBody {
  b2Body* body = nullptr;
  b2Joint* rail = nullptr;  // holds a frozen axis
  Pose last;                // of the object after the last step; another one now means that the game has moved it
  Pose solved;              // of the solver's body then
  Pose target;              // while driven: where this step takes it
  bool isDriven = false;
  Vec2 leap;  // while driven: how far it jumped before it began to glide
  Vec2 ride;  // while something drives what it stands in: that one's speed, on top of its own
  float rideTurn = 0;
  bool isNew = true;
};

// What it keeps of a solid, live Collider.
struct SolidShape {
  b2Body* on = nullptr;
  bool isScenery = false;  // then `on` is its own
  std::vector<b2Fixture*> fixtures;
  Affine fittedAt;  // its plane on that body
  unsigned fittedVersion = 0, filteredAt = 0;
  Pose last;           // of scenery
  int stepsStill = 0;  // of scenery that has moved
};

// And of a RelativeJoint that works.
struct SolidJoint {
  b2MotorJoint* joint;
  b2Body *own, *other;
  float angleAtStart;  // between the two, in radians
};

// The solver ends the program over numbers that are none.
inline float Sound(float number, float otherwise = 0) { return std::isfinite(number) ? number : otherwise; }
inline Vec2 Sound(Vec2 v) { return {Sound(v.x), Sound(v.y)}; }

inline b2Vec2 ToSolver(Vec2 v) { return {v.x, v.y}; }
inline Vec2 FromSolver(b2Vec2 v) { return {v.x, v.y}; }

inline constexpr float kLongestGlide = 1.8f;  // in a step; the solver itself cuts every move at 2 units
void Jump(b2Body& body, const Pose& to);
