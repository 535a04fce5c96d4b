#include "game/randomizers/ColorSchemesData.h"

REGISTER_COMPONENT(ColorSchemesData)
