#include "game/menus/levelselect/LevelsTrack.h"

REGISTER_COMPONENT(LevelsTrack)
