#include "game/menus/levelselect/LevelSelect.h"

#include "game/menus/levelselect/LevelsTrack.h"

REGISTER_COMPONENT(LevelSelect)
