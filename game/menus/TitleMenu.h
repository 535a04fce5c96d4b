#pragma once
#include "game/menus/Menu.h"

// The first screen, to which the game returns after the last level.
class TitleMenu : public Menu {
 public:
  float musicFadeSpeed = 1;  // seconds in which it ends when play starts
  SETTINGS(Menu, musicFadeSpeed)
  OPERATIONS(Menu, PlayGame, QuitGame)

  void PlayGame();  // where the player left off
  void QuitGame();
};
