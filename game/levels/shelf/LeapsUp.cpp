#include "game/levels/shelf/LeapsUp.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LeapsUp)

constexpr float kLeap = 1;  // second
constexpr int kLeaps = 2;

bool LeapsUp::IsDue() const {
  const auto* thing = object().Get<DragObject>();
  return thing && !thing->InsideTarget() && object().Position().y > board->object().Position().y && Beckons::IsDue();
}

void LeapsUp::Update() {
  if (m_since < 0) return;
  const float before = m_since;
  m_since += TheClock.frame;
  if (std::floor(before / kLeap) == std::floor(m_since / kLeap)) return;
  if (auto* sounds = object().Get<ObjectSFX>()) sounds->Collide();
  if (m_since >= kLeap * kLeaps) m_since = -1;
}

void LeapsUp::Surround(DrawOrder&, Surroundings& around) const {
  if (m_since < 0) return;
  const float aside = std::abs(2 * std::fmod(m_since / kLeap, 1.0f) - 1);  // from the top of the leap
  around.Shift({.at = {0, height * (1 - aside * aside * aside)}});
}
