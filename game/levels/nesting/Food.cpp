#include "game/levels/nesting/Food.h"

REGISTER_COMPONENT(Food)
