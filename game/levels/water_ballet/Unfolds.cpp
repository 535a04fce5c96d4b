#include "game/levels/water_ballet/Unfolds.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(Unfolds)

void Unfolds::Enabled() {
  Beckons::Enabled();
  m_opens = 0;
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &Unfolds::Taken);
}

void Unfolds::Update() { m_opens = std::max(0.0f, m_opens - TheClock.frame); }

float Unfolds::Opening() const {
  constexpr float kFar = 0.4f;  // units
  return kFar * std::sin(kPi * m_opens / kSeconds);
}

void Unfolds::Surround(DrawOrder&, Surroundings& around) const {
  if (m_opens > 0) around.Shift({.at = HeadingOf(object().Rotation()).Turned({0, Opening()})});
}
