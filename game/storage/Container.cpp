/*
 * Registers Container as a component, once, from a source file.
 */
#include "game/storage/Container.h"

REGISTER_COMPONENT(Container)
