#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Path.h"

// The ways that stars fly across a menu.
class StarPaths : public Component {
 public:
  float PathTime = 4;       // seconds of a flight
  std::vector<Path> Paths;  // canvas pixels from its object
  int testIndex = -1;       // all take this one while it is being drawn; -1: none
  SETTINGS(Component, PathTime, Paths, testIndex)

  int PathCount() const { return static_cast<int>(Paths.size()); }
  Vec2 GetPathPos(int pathIndex, float t) const;  // in the world, t from 0 to 1; its own place without such a path
};
