/*
 * Registers the cat's interruption as a component; its behaviour comes from Interlude.
 */
#include "game/flow/CatEvent.h"

REGISTER_COMPONENT(CatEvent)
