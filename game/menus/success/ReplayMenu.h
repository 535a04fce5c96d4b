#pragma once
#include "game/menus/Menu.h"

// A whole screen, each time in another colour, that offers to play a solved level again, to pick one and to go on.
class ReplayMenu : public Menu {
 public:
  std::vector<Color> backgroundColors;  // of the object tagged "Background", one by chance
  float buttonsPopupDelay = 0;          // seconds until the buttons spring up
  float buttonsPopupSpeed = 1;          // and in which they do
  SETTINGS(Menu, backgroundColors, buttonsPopupDelay, buttonsPopupSpeed)
  OPERATIONS(Menu, RetryLevel, LevelSelect, NextLevel)

  void Setup(std::shared_ptr<::MenuData> menuData) override;

  // ---- Its buttons
  void RetryLevel();
  void LevelSelect();
  void NextLevel();

 protected:
  void Enabled() override;

 private:
  Color SelectBackgroundColor(const std::vector<Color>& exclude) const;
  void MenuActivated(GameEventData& data);
};
