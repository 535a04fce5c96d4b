#include "game/menus/daily/RuzirEdozLevelIcon.h"

REGISTER_COMPONENT(RuzirEdozLevelIcon)
