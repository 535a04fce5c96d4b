#include "game/levels/nutshells/Nutshell.h"

#include "engine/core/SceneObject.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/motion/Hop.h"

REGISTER_COMPONENT(Nutshell)

void Nutshell::Started() { LeapTo(rest); }

void Nutshell::LeapTo(Vec2 place) {
  constexpr float rise = 1.1f, seconds = 0.5f;
  Hop(object(), place, rise, seconds, {this, &Nutshell::Land});
}

void Nutshell::Land() {
  if (auto* sound = object().Get<ObjectSFX>()) sound->Collide();
}
