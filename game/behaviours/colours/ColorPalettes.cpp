/*
 * Registers the palette component, whose accessors are all in its header.
 */
#include "game/behaviours/colours/ColorPalettes.h"

REGISTER_COMPONENT(ColorPalettes)
