/*
 * Registers the base of the exits; each strategy supplies its RunExit.
 */
#include "game/mechanics/dance/exits/ExitStrategy.h"

REGISTER_COMPONENT(ExitStrategy)
