#pragma once
#include <utility>
#include <vector>

#include "engine/maths/Geometry.h"

// What the running level is about, where it is just now: for whatever the interface lays over it, which finds here
// where it hides least. All places and sizes are canvas pixels, counted from the middle of the screen.
class Subjects {
 public:
  Subjects();

  float CoveredBy(const Rect& area) const;  // most weighs what has been put in order, least what only stands there
  Vec2 EmptiestPlace(Vec2 size) const;      // for something of that size, along an edge of the screen

 private:
  std::vector<std::pair<Rect, float>> m_pictures;  // with their weight
};
