#pragma once
#include <vector>

#include "engine/maths/Vector.h"

// Closed lines of corners. Where it matters they run against the clock.

Vec2 NearestOnEdge(Vec2 point, Vec2 from, Vec2 to);
// What of a shape without dents lies behind a line, which stands `offset` along its normal.
std::vector<Vec2> CutAlong(const std::vector<Vec2>& shape, Vec2 normal, float offset);

struct AreaMass {  // of an area of density 1
  float area = 0;
  float inertia = 0;  // about the origin
  Vec2 centre;
};
AreaMass MassOf(const std::vector<Vec2>& shape);
