#include "game/flow/CatGrab.h"

REGISTER_COMPONENT(CatGrab)
