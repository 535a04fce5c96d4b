#include "game/levels/ColorSchemesData.h"

REGISTER_COMPONENT(ColorSchemesData)
