#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Path.h"

// Where flies fly: round and round on curves, also while the game is paused.
class FlyPaths : public Component {
 public:
  float PathTime = 4;       // seconds for one run
  std::vector<Path> Paths;  // about its object's position
  SETTINGS(Component, PathTime, Paths)

  int PathCount() const { return static_cast<int>(Paths.size()); }
  Vec2 GetPathPos(int pathIndex, float timeOffset, int pathDirSign) const;  // now
};
