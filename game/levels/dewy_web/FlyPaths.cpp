#include "game/levels/dewy_web/FlyPaths.h"

#include <cmath>

#include "engine/core/Clock.h"

REGISTER_COMPONENT(FlyPaths)

Vec2 FlyPaths::GetPathPos(int pathIndex, float timeOffset, int pathDirSign) const {
  const Path& path = Paths.at(pathIndex);
  const auto part = static_cast<float>(std::fmod(TheClock.realNow + timeOffset, PathTime) / PathTime);
  return path.At((pathDirSign < 0 ? 1 - part : part) * path.Length());
}
