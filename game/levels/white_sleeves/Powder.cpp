#include "game/levels/white_sleeves/Powder.h"

REGISTER_COMPONENT(Powder)
