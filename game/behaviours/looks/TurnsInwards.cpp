#include "game/behaviours/looks/TurnsInwards.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(TurnsInwards)

void TurnsInwards::Update() {
  constexpr Vec2 edge = {8.9f, 5};
  const Vec2 corner = object().Position().xy() + size;
  const Vec3 side = {corner.x > edge.x ? -1.0f : 1.0f, corner.y > edge.y ? -1.0f : 1.0f, 1};
  object().SetLocalScale(side);
  const Vec3 now = picture->LocalScale();
  picture->SetLocalScale({std::abs(now.x) * side.x, std::abs(now.y) * side.y, now.z});
}
