#include "game/levels/fairy_lights/StaysDark.h"

#include "game/levels/fairy_lights/FairyLights.h"

REGISTER_COMPONENT(StaysDark)

bool StaysDark::IsDue() const { return !HandMoves() && lights && (isLoose ? lights->IsBroken() : lights->IsCutOff()); }
