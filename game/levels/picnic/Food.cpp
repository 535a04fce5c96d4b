#include "game/levels/picnic/Food.h"

REGISTER_COMPONENT(Food)
