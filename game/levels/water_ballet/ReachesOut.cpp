#include "game/levels/water_ballet/ReachesOut.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(ReachesOut)

void ReachesOut::Update() {
  const auto* ring = object().GetInParents<RadialObject>();
  const GameCursor* hand = GameCursor::Input();
  const bool isTurned = hand && hand->isHoldingObject;
  m_wasTurned |= isTurned;
  const bool isContent = !ring || ring->Placed() || ring->radius > room;
  m_rests = m_wasTurned && !isTurned && !isContent ? m_rests + TheClock.frame : 0;
}

float ReachesOut::Reach() const {
  constexpr float kAfter = 1.2f, kStroke = 0.8f, kEvery = 5, kFar = 0.8f;  // seconds and units
  const float since = std::fmod(m_rests - kAfter, kEvery);
  return m_rests < kAfter || since > 2 * kStroke ? 0 : kFar * std::abs(std::sin(kPi * since / kStroke));
}

void ReachesOut::Surround(DrawOrder&, Surroundings& around) const {
  const auto* ring = object().GetInParents<RadialObject>();
  const Vec2 way = ring ? object().Position().xy() - ring->center() : Vec2();
  if (const float reach = Reach(); reach > 0 && Length(way) > 0) around.Shift({.at = way * (reach / Length(way))});
}
