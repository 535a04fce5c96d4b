#include "game/levels/gallery/FrameObjectShadow.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/gallery/FrameSurface.h"
#include "game/levels/gallery/Frame_RotateObject.h"

REGISTER_COMPONENT(FrameObjectShadow)

void FrameObjectShadow::LateUpdate() {
  auto* shadow = object().Get<SpriteRenderer>();
  const auto* frame = object().GetInParents<Frame_RotateObject>();
  if (!ShadowCaster || !shadow || !frame) return;
  constexpr float kAbove = 0.1f, kDeep = 2;
  const Vec2 caster = ShadowCaster->object().Position().xy();
  for (const RayHit& hit : Physics::Get().Ray(caster + Vec2{0, kAbove}, {0, -1}, kDeep, LayerMask::Of({"Surface"}))) {
    const auto* ground = hit.collider->object().Get<FrameSurface>();
    if (!ground || ground->SurfaceType != FrameSurface::SurfaceType::Normal) continue;
    object().SetPosition(Vec3(hit.point, object().Position().z));
    break;
  }
  const float distance = caster.y - object().Position().y, span = DistRange.y - DistRange.x;
  const float near = span > 0 ? 1 - Clamp01((distance - DistRange.x) / span) : 1;
  shadow->color.a = Lerp(AlphaRange.x, AlphaRange.y, near);
  const float scale = Lerp(ScaleRange.x, ScaleRange.y, near);
  object().SetLocalScale({scale, scale, 1});
}
