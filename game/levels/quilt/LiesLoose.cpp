#include "game/levels/quilt/LiesLoose.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/behaviours/looks/SpriteShadow.h"

REGISTER_COMPONENT(LiesLoose)

void LiesLoose::Started() {
  if (const auto* shadow = object().Get<SpriteShadow>()) m_shade = shadow->shadowOpacity;
}

void LiesLoose::LateUpdate() {
  constexpr float speed = 6, further = 0.04f;
  m_looseness = Approach(m_looseness, isSewn ? 0 : 1, TheClock.frame, speed);
  m_gap = Approach(m_gap, pulled * further, TheClock.frame, speed);
  if (auto* shadow = object().Get<SpriteShadow>()) shadow->shadowOpacity = m_shade * m_looseness;
}

void LiesLoose::Surround(DrawOrder&, Surroundings& around) const {
  const Vec2 middle = object().Position().xy();
  around.Shift(TurnAbout(middle, degrees * m_looseness));
  around.Swell(1 - (1 - size) * m_looseness, middle);
  around.Shift({.at = m_gap});
}
