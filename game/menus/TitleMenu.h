#pragma once
#include "game/menus/Menu.h"

class QueueMusic;

// The first screen, to which the game returns after the last level.
class TitleMenu : public Menu {
 public:
  Ref<QueueMusic> menuMusic;  // may be empty
  float musicFadeSpeed = 1;   // seconds in which it ends when play starts
  SETTINGS(Menu, menuMusic, musicFadeSpeed)
  OPERATIONS(Menu, PlayGame, QuitGame)

  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void PlayGame();  // where the player left off
  void QuitGame();
};
