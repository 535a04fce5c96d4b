#include "game/levels/fairy_lights/StaysDark.h"

#include "game/levels/fairy_lights/FairyLights.h"

REGISTER_COMPONENT(StaysDark)

bool StaysDark::Holds() const {
  if (!lights) return false;
  return isLoose ? lights->IsBroken() && lights->HangEverywhere() : lights->IsCutOff();
}
