#include "game/menus/LevelSelect.h"

#include "game/menus/LevelsTrack.h"

REGISTER_COMPONENT(LevelSelect)
