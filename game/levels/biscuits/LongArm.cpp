#include "game/levels/biscuits/LongArm.h"

#include <cmath>
#include <numbers>

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/render/LineRenderer.h"

REGISTER_COMPONENT(LongArm)

void LongArm::Fetch(SceneObject& thing, Vec3 to) {
  constexpr float leaves = 0.25f;  // seconds
  const auto goHome = [this] {
    TheTweens.MoveLocal(*paw, m_from, leaves,
                        {.ease = Ease::InOutSine, .onComplete = {this, [this] { paw->SetActive(false); }}});
  };
  const auto bring = [this, thing = Ref(&thing), to, goHome] {
    if (thing) TheTweens.Move(*thing, to, kBrings, {.ease = Ease::InOutSine});
    TheTweens.Move(*paw, to, kBrings, {.ease = Ease::InOutSine, .onComplete = {this, goHome}});
  };
  m_from = {thing.Position().x < object().Position().x ? -shoulder : shoulder, 0, 0};
  paw->SetLocalPosition(m_from);
  paw->SetActive(true);
  TheTweens.Move(*paw, thing.Position(), kReaches, {.ease = Ease::InOutSine, .onComplete = {this, bring}});
}

void LongArm::LateUpdate() {
  auto& arm = object().Need<LineRenderer>();
  const Vec3 end = paw->LocalPosition();
  arm.points.clear();
  if (!paw->IsActive()) return;
  arm.points = {m_from, end};
  constexpr float degrees = 180 / std::numbers::pi_v<float>;
  const Vec2 way = (end - m_from).xy();
  if (Length(way) > 0.1f) paw->SetLocalRotation(std::atan2(way.y, way.x) * degrees + 90);
}
