/*
 * Hides the lines at first, then fades them in when their group has been sought for the delay, and
 * out when it no longer is.
 */
#include "game/levels/pond_water/Etching.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/levels/pond_water/ShowPartly.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"

REGISTER_COMPONENT(Etching)

void Etching::Created() { ShowPartly(object().Need<SpriteRenderer>(), 0); }

void Etching::LateUpdate() {
  constexpr float kSpeed = 4;
  const bool isSought = sought && sought->IsInteractive();
  // Starts from 0 each time, so the delay is waited out anew.
  m_since = isSought ? m_since + TheClock.frame : 0;
  auto& lines = object().Need<SpriteRenderer>();
  ShowPartly(lines, Approach(lines.color.a, isSought && m_since >= delay ? 1 : 0, TheClock.frame, kSpeed));
}
