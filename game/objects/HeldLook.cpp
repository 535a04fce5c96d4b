#include "game/objects/HeldLook.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(HeldLook)

void HeldLook::Enabled() { m_seenSize = std::abs(object().Scale().x); }

void HeldLook::LateUpdate() {
  const auto* thing = object().Get<DragObjectBase>();
  m_seenSize = Approach(m_seenSize, std::abs(object().Scale().x), TheClock.frame);
  m_height = Approach(m_height, thing && thing->isBeingHeld ? 1 : 0, TheClock.frame);
  if (auto* shadow = object().Get<SpriteShadow>()) shadow->distance = Lerp(1, shadowDistance, m_height);
}

void HeldLook::Surround(DrawOrder&, Surroundings& around) const {
  const float size = std::abs(object().Scale().x);
  if (size > 0 && m_seenSize != size) around.Swell(m_seenSize / size, around.place.at);
}
