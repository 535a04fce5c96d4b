#include "game/levels/pond_water/Silt.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/levels/pond_water/ShowPartly.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"

REGISTER_COMPONENT(Silt)

void Silt::LateUpdate() {
  constexpr float kSettles = 2;
  if (!hides) return;
  m_hasSettled |= hides->IsInteractive();
  auto& mud = object().Need<SpriteRenderer>();
  ShowPartly(mud, m_hasSettled ? Approach(mud.color.a, 0, TheClock.frame, kSettles)
                               : Clamp01((zooms.x - hides->ZoomScale) / (zooms.x - zooms.y)));
}
