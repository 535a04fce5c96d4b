#include "game/levels/water_ballet/ReachesOut.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/answers/HandsRest.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(ReachesOut)

void ReachesOut::Enabled() {
  Beckons::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(this, &ReachesOut::Taken);
}

float ReachesOut::Lacks() const {
  const auto* ring = object().GetInParents<RadialObject>();
  return !ring || ring->Placed() ? 0 : std::max(0.0f, room - ring->radius);
}

bool ReachesOut::IsDue() const {
  const LevelObject* turned = Hand().LastMoved();
  return turned && turned->object().GetInParents<RadialObject>() == object().GetInParents<RadialObject>() &&
         !Hand().IsBroken() && Lacks() > 0;
}

void ReachesOut::Update() { m_swims = std::max(0.0f, m_swims - TheClock.frame); }

float ReachesOut::Reach() const {
  constexpr float kFar = 0.8f;  // units
  return kFar * std::min(1.0f, Lacks()) * std::abs(std::sin(kPi * m_swims / kStroke));
}

void ReachesOut::Surround(DrawOrder&, Surroundings& around) const {
  const auto* ring = object().GetInParents<RadialObject>();
  const Vec2 way = ring ? object().Position().xy() - ring->center() : Vec2();
  if (const float reach = Reach(); reach > 0 && Length(way) > 0) around.Shift({.at = way * (reach / Length(way))});
}
