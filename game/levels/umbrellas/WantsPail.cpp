#include "game/levels/umbrellas/WantsPail.h"

#include "game/levels/umbrellas/Drip.h"

REGISTER_COMPONENT(WantsPail)

bool WantsPail::Holds() const { return drip->RunsOffRoof(); }
