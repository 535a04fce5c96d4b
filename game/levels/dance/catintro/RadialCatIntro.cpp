#include "game/levels/dance/catintro/RadialCatIntro.h"

REGISTER_COMPONENT(RadialCatIntro)
