#pragma once
#include "game/menus/Menu.h"

class Image;

// The first screen, to which the game returns after the last level.
class TitleMenu : public Menu {
 public:
  std::vector<Ref<SceneObject>> NewGamePlusOnlyButtons;  // once the campaign is finished
  std::vector<Ref<SceneObject>> ArchiveOnlyParts;        // once there is something in it
  Ref<SceneObject> PlayButtonNotification;               // for whoever has never played
  Ref<SceneObject> RuzirEdozNotification;                // a new daily puzzle waits
  Ref<SceneObject> RuzirEdozSolved;                      // today's is solved
  std::vector<Ref<SceneObject>> DLCButtons;              // to the levels of each expansion, in the catalogue's order
  std::vector<Ref<SceneObject>> DLCNotifications;        // a new expansion
  Ref<SceneObject> achievementButton;                    // while the player is signed in
  Ref<SceneObject> otherPuzzlesButton;                   // while the makers have other games
  Ref<SceneObject> Arrows;                               // from theme to theme
  Ref<RectTransform> cat;                                // drifts in after a slide, from catOffsetPos
  Vec2 catOffsetPos;
  float catDriftSpeed = 1;   // seconds
  Ref<Image> chapterImage;   // shows how far the player has come; may be empty
  float musicFadeSpeed = 1;  // seconds in which it ends when play starts
  SETTINGS(Menu, NewGamePlusOnlyButtons, ArchiveOnlyParts, PlayButtonNotification, RuzirEdozNotification,
           RuzirEdozSolved, DLCButtons, DLCNotifications, achievementButton, otherPuzzlesButton, Arrows, cat,
           catOffsetPos, catDriftSpeed, chapterImage, musicFadeSpeed)
  OPERATIONS(Menu, PlayGame, ShuffleMode, LevelSelect, PlayRuzirEdoz, ArchiveMenu, SettingsMenu, DLCMenu,
             OpenAchievements, ShowOtherPuzzles, QuitGame)

  // ---- Its buttons
  void PlayGame();     // where the player left off, in what the theme stands for
  void ShuffleMode();  // any level after any other
  void LevelSelect();  // of the campaign
  void PlayRuzirEdoz();
  void ArchiveMenu();
  void SettingsMenu();
  void DLCMenu(std::string key);  // the levels of an expansion
  void OpenAchievements();
  void ShowOtherPuzzles();
  void QuitGame();

  void Init(std::shared_ptr<::MenuData> menuData) override;
  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void SetInteractive(bool active) override;
  void LetCatIn(float delay);  // it drifts to its place, and then the player may be asked for a review
  void PromptForReview();      // once in the life of a save, and only whoever has found something to judge
  void QueueMenuMusic() override;
  void OnMenuTransitionIn(const MenuTransition& transition) override;
  void OnMenuTransitionOut(const MenuTransition& transition) override;
  void ApplyThemeColors() override;
  void OnThemeSelected() override;
  void SelectItemInDirection(Vec2 direction) override;
  void SetTitleThemeIndexPref(const std::string& themeKey);  // shown from the next opening on, if there is such a theme

 protected:
  void Update() override;

 private:
  void DoNotifications();
  void SetupTitleScreen();

  Vec2 m_catOriginPos;
  double m_lastBack = 0;  // in real time: the key that leads out of the game was pressed, or has led here
};
