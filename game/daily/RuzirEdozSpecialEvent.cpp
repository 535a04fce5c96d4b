#include "game/daily/RuzirEdozSpecialEvent.h"

REGISTER_COMPONENT(RuzirEdozSpecialEvent)
