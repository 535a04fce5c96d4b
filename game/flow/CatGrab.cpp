/*
 * Registers the cat's grab as a component, which inherits its behaviour through CatEvent.
 */
#include "game/flow/CatGrab.h"

#include "game/behaviours/PhysicsSurfaceTopdown.h"

REGISTER_COMPONENT(CatGrab)
