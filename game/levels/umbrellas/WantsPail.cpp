#include "game/levels/umbrellas/WantsPail.h"

#include "game/levels/umbrellas/Drip.h"

REGISTER_COMPONENT(WantsPail)

bool WantsPail::IsDue() const { return Beckons::IsDue() && drip->RunsOffRoof(); }
