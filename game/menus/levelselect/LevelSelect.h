#pragma once
#include "game/menus/Menu.h"

class LevelsTrack;

// The menu in which the player picks a level.
class LevelSelect : public Menu {
 public:
  Ref<LevelsTrack> levelsTrack;
  SETTINGS(Menu, levelsTrack)
};
