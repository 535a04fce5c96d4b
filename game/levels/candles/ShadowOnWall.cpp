#include "game/levels/candles/ShadowOnWall.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(ShadowOnWall)

void ShadowOnWall::LateUpdate() {
  auto* shadow = object().Get<SpriteRenderer>();
  if (!thing || !flame || !shadow) return;
  constexpr float kHalfAsNear = 5, kBeside = 1.2f, kFalls = 3.6f, kStands = 2.3f, kHigh = 14;
  constexpr float kFar = 0.28f, kClose = 0.6f;  // where there is hardly any, and all of it
  const Vec2 way = (thing->Position() - flame->Position()).xy();
  const float near = kHalfAsNear / (kHalfAsNear + std::max(kBeside, std::abs(way.x))), scale = 1 + growth * near;
  const float lower = Clamp01((flame->Position().y - object().Position().y - kStands) / kHigh);  // under a lifted flame
  const float side = Clamp(way.x / kBeside, -1, 1);
  object().SetPosition({thing->Position().x + side * near * kFalls, object().Position().y, 0});
  object().SetLocalScale({scale, scale * (1 - lower), 1});
  const float bright = flame->IsActive() ? Clamp01(flame->LocalScale().y) : 0;
  shadow->color.a = bright * darkness * Clamp01((near - kFar) / (kClose - kFar));
}
