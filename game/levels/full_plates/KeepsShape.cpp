#include "game/levels/full_plates/KeepsShape.h"

#include <algorithm>

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(KeepsShape)

void KeepsShape::LateUpdate() {
  constexpr float shortest = 0.1f;
  object().SetLocalScale({1, 1 / std::max(object().Parent()->LocalScale().y, shortest), 1});
}
