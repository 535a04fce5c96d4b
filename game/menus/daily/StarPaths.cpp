#include "game/menus/daily/StarPaths.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(StarPaths)

Vec2 StarPaths::GetPathPos(int pathIndex, float t) const {
  const int index = testIndex >= 0 ? testIndex : pathIndex;
  if (index < 0 || index >= PathCount()) return object().Position().xy();
  return object().ToWorld(Vec3(Paths[index].At(t * Paths[index].Length()))).xy();
}
