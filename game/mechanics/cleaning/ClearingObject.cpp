#include "game/mechanics/cleaning/ClearingObject.h"

REGISTER_COMPONENT(ClearingObject)
