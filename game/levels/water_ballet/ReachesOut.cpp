#include "game/levels/water_ballet/ReachesOut.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/answers/HandsRest.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(ReachesOut)

bool ReachesOut::IsContent() const {
  const auto* ring = object().GetInParents<RadialObject>();
  return !ring || ring->Placed() || ring->radius > room;
}

bool ReachesOut::IsDue() const {
  const LevelObject* turned = Hand().LastMoved();
  return turned && turned->object().GetInParents<RadialObject>() == object().GetInParents<RadialObject>() &&
         !Hand().IsBroken() && !IsContent();
}

void ReachesOut::Update() { m_swims = Hand().IsBroken() || IsContent() ? 0 : std::max(0.0f, m_swims - TheClock.frame); }

float ReachesOut::Reach() const {
  constexpr float kFar = 0.8f;  // units
  return kFar * std::abs(std::sin(kPi * m_swims / kStroke));
}

void ReachesOut::Surround(DrawOrder&, Surroundings& around) const {
  const auto* ring = object().GetInParents<RadialObject>();
  const Vec2 way = ring ? object().Position().xy() - ring->center() : Vec2();
  if (const float reach = Reach(); reach > 0 && Length(way) > 0) around.Shift({.at = way * (reach / Length(way))});
}
