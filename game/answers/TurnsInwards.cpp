#include "game/answers/TurnsInwards.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(TurnsInwards)

static Vec3 Towards(Vec2 side, const Vec3& scale) {
  return {std::abs(scale.x) * side.x, std::abs(scale.y) * side.y, scale.z};
}

void TurnsInwards::Update() {
  constexpr Vec2 edge{8.9f, 5};
  const Vec2 corner = object().Position().xy() + size;
  const Vec2 side{corner.x > edge.x ? -1.0f : 1.0f, corner.y > edge.y ? -1.0f : 1.0f};
  object().SetLocalScale(Towards(side, object().LocalScale()));
  picture->SetLocalScale(Towards(side, picture->LocalScale()));
}
