#include "game/levels/pond_water/ScrollFieldPopulator.h"

#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(ScrollFieldPopulator)

Vec2 ScrollFieldPopulator::FieldDimensions() const { return object().Need<ScrollField>().dimensions; }
