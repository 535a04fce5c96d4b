#include "game/menus/daily/RuzirEdozBadge.h"

REGISTER_COMPONENT(RuzirEdozBadge)
