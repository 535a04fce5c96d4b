#include "game/levels/pressed_leaves/EndSwings.h"

#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(EndSwings)

constexpr float kSeconds = 1.8f;

void EndSwings::Update() {
  if (m_since >= 0) m_since += TheClock.frame;
  if (m_since > kSeconds) m_since = -1;
}

void EndSwings::Surround(DrawOrder&, Surroundings& around) const {
  if (m_since < 0) return;
  constexpr float slant = 0.16f, swings = 3;
  const float top = object().Need<SpriteRenderer>().WorldBounds().Max().y;
  const float wave = std::sin(swings * std::numbers::pi_v<float> * m_since / kSeconds);
  const float further = std::copysign(slant * wave * wave, goal->Position().x - object().Position().x);
  around.Shift({{1, 0}, {-further, 1}, {further * top, 0}});
}
