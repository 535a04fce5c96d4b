#include "game/levels/full_plates/KeepsShape.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(KeepsShape)

void KeepsShape::LateUpdate() {
  constexpr float shortest = 0.1f;
  const Vec3 arm = object().Parent()->LocalScale();
  object().SetLocalScale({1, std::abs(arm.x) / std::max(arm.y, shortest), 1});
}
