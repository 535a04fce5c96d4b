#pragma once
#include "engine/core/Task.h"
#include "game/menus/Menu.h"

class TextLocalizer;

// The pause menu: it lies over a level that waits.
class MainMenu : public Menu {
 public:
  Ref<SceneObject> levelsButton, skipButton, resetButton, hintButton;  // each shows where it makes sense
  Ref<TextLocalizer> exitText;                                         // says where ExitGame leads
  SETTINGS(Menu, levelsButton, skipButton, resetButton, hintButton, exitText)
  OPERATIONS(Menu, ResumeGame, ResetLevel, SkipLevel, HintMenu, LevelSelect, SettingsMenu, ExitGame)

  void Setup(std::shared_ptr<::MenuData> menuData) override;
  float TransitionInDelay() const override { return 0; }

  void ResumeGame();
  void ResetLevel();
  void SkipLevel();
  void HintMenu();
  void LevelSelect();  // the one that the level belongs to
  void SettingsMenu();
  void ExitGame();

 private:
  int GetCurrentMenuThemeIndex() const;
  Task<> StartOver();
};
