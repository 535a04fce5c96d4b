#include "game/levels/pond_water/Etching.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"

REGISTER_COMPONENT(Etching)

void Etching::Started() { object().Get<SpriteRenderer>()->color.a = 0; }

void Etching::LateUpdate() {
  constexpr float kSpeed = 4;
  const bool isSought = sought && sought->IsInteractive();
  m_since = isSought ? m_since + TheClock.frame : 0;
  float& shown = object().Get<SpriteRenderer>()->color.a;
  shown = Approach(shown, isSought && m_since >= delay ? 1 : 0, TheClock.frame, kSpeed);
}
