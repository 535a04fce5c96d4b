#include "game/levels/eggs/SpunEgg.h"

#include "engine/core/Clock.h"
#include "engine/core/Ease.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(SpunEgg)

void SpunEgg::Update() {
  if (!IsSpinning()) return;
  m_spun += TheClock.frame;
  const float part = Eased(Ease::OutQuad, std::min(m_spun / seconds, 1.0f));
  object().Need<SpriteRenderer>().sprite = sides[static_cast<std::size_t>(part * steps) % sides.size()];
}
