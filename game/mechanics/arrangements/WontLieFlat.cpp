#include "game/mechanics/arrangements/WontLieFlat.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/mechanics/arrangements/PlaceableObject.h"

REGISTER_COMPONENT(WontLieFlat)

constexpr float kEvery = 1.8f;  // seconds

void WontLieFlat::LateUpdate() {
  const auto* leaf = object().Get<PlaceableObject>();
  const bool isCrossed = leaf && leaf->IsCrossed && !leaf->IsSnapping();
  if (isCrossed && m_since == 0 && leaf->objectSFX) leaf->objectSFX->Collide();
  m_since = isCrossed ? m_since + TheClock.frame : 0;
}

void WontLieFlat::Surround(DrawOrder&, Surroundings& around) const {
  if (m_since <= 0) return;
  constexpr float calming = 3, swings = 15;  // a second
  const float time = std::fmod(m_since, kEvery);
  const float rocking = std::exp(-calming * time) * std::cos(swings * time);
  around.Shift(TurnAbout(object().Position().xy(), degrees * (m_since < kEvery ? 1 - rocking : 1 + rocking)));
}
