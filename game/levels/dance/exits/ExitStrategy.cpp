#include "game/levels/dance/exits/ExitStrategy.h"

REGISTER_COMPONENT(ExitStrategy)
