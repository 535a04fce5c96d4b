#include "game/interludes/cat/CatGrab.h"

#include "game/behaviours/bodies/PhysicsSurfaceTopdown.h"

REGISTER_COMPONENT(CatGrab)
