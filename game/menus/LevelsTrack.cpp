#include "game/menus/LevelsTrack.h"

REGISTER_COMPONENT(LevelsTrack)
