#pragma once
#include "engine/core/ComponentClass.h"
#include "game/daily/RuzirEdozData.h"
#include "game/flow/GameState.h"

class ArchiveMenu;
class DLCLevelSelect;
class GameplayModal;
class HintMenu;
class IntroCredits;
class LevelSelect;
class MainMenu;
class ReplayMenu;
class RetryMenu;
class RuzirEdozMenu;
class SettingsMenu;
class TitleMenu;
class Tutorial;
class UIModalContent;

// ---- What a change of state can hand over

struct Gameplay_GameStateData : GameStateData {
  Gameplay_GameStateData() = default;
  explicit Gameplay_GameStateData(::RuzirEdozDetails details) : RuzirEdozDetails(std::move(details)) {}

  ::RuzirEdozDetails RuzirEdozDetails;  // the day to play; none when its level index is 0
  bool ProceedToNextLevel() const { return m_proceedToNextLevel; }
  void SetProceedToNextLevel(bool value) { m_proceedToNextLevel = value; }
  bool ShuffleLevels() const { return m_shuffleLevels; }
  void SetShuffleLevels(bool value) { m_shuffleLevels = value; }

 private:
  bool m_proceedToNextLevel = false;  // the next start moves the finished level out
  bool m_shuffleLevels = false;
};

struct RuzirEdoz_GameStateData : GameStateData {
  RuzirEdoz_GameStateData(bool exitedLevel, bool levelComplete)
      : ExitedLevel(exitedLevel), LevelComplete(levelComplete) {}
  bool ExitedLevel;    // the player left the day's level
  bool LevelComplete;  // the menu is to react to the day's completion
};

struct ReplayUI_GameStateData : GameStateData {
  explicit ReplayUI_GameStateData(std::vector<Color> excludeColors)
      : ExcludeBackgroundColors(std::move(excludeColors)) {}
  std::vector<Color> ExcludeBackgroundColors;  // which the replay screen must not pick
};

struct GameplayModal_GameStateData : GameStateData {  // one of the two
  explicit GameplayModal_GameStateData(Ref<::Tutorial> tutorial) : Tutorial(tutorial) {}
  explicit GameplayModal_GameStateData(Ref<UIModalContent> modalContent) : ModalContent(modalContent) {}
  Ref<::Tutorial> Tutorial;
  Ref<UIModalContent> ModalContent;
};

// ---- The states

template <class ShownMenu, ::GameStateType type> class MenuGameState : public GameState {
 public:
  ::GameStateType GameStateType() const override { return type; }
  const ComponentClass* GetMenuType() const override { return ClassOf<ShownMenu>; }
};

class Levels_GameState : public MenuGameState<LevelSelect, GameStateType::Levels> {};
class DLCLevels_GameState : public MenuGameState<DLCLevelSelect, GameStateType::DLCLevels> {};
class Hint_GameState : public MenuGameState<HintMenu, GameStateType::Hint> {};
class Settings_GameState : public MenuGameState<SettingsMenu, GameStateType::Settings> {};

template <class ShownMenu, ::GameStateType type> class MusicalGameState : public MenuGameState<ShownMenu, type> {
 public:
  bool ShouldQueueMusic() const override { return true; }
};
class Title_GameState : public MusicalGameState<TitleMenu, GameStateType::Title> {};
class Menu_GameState : public MusicalGameState<MainMenu, GameStateType::Menu> {};
class Intro_GameState : public MusicalGameState<IntroCredits, GameStateType::Intro> {};

class RuzirEdoz_GameState : public MenuGameState<RuzirEdozMenu, GameStateType::RuzirEdoz> {
 public:
  std::shared_ptr<::MenuData> MenuData() const override;
};

class ReplayUI_GameState : public MenuGameState<ReplayMenu, GameStateType::Replay> {
 public:
  std::shared_ptr<::MenuData> MenuData() const override;
};

class Archive_GameState : public MenuGameState<ArchiveMenu, GameStateType::Archive> {
 public:
  std::shared_ptr<::MenuData> MenuData() const override;
};

class RetryUI_GameState : public MenuGameState<RetryMenu, GameStateType::Retry> {
 public:
  bool IsPlayingState() const override { return true; }
};

class GameplayModal_GameState : public MenuGameState<GameplayModal, GameStateType::GameplayModal> {
 public:
  bool IsPlayingState() const override { return true; }
  std::shared_ptr<::MenuData> MenuData() const override;
};

// Play, also of the credits: starts a level.
class Gameplay_GameState : public GameState {
 public:
  ::GameStateType GameStateType() const override { return GameStateType::Game; }
  bool ShouldQueueMusic() const override { return true; }
  bool IsPlayingState() const override { return true; }
  bool InvokeLevelStart() const override { return true; }
  int GetLevelIndex() const override;
  int RandomSeed() const override;
  std::shared_ptr<GameState> ContextualState() const override;

  Gameplay_GameStateData* GameplayStateData() const { return DataAs<Gameplay_GameStateData>(); }
  ::RuzirEdozDetails RuzirEdozDetails() const;
  bool IsRuzirEdozGame() const { return RuzirEdozDetails().IsPlayable(); }
  bool ProceedToNextLevel() const;
  bool ShuffleLevels() const;
};

// ---- From a type to its state, and from a menu to the state that shows it

namespace GameStateTypeFuncs {
std::shared_ptr<GameState> GetGameStateFromType(GameStateType type);  // a new one; none for None
GameStateType GetGameStateTypeForMenu(const Menu& menu);              // None for a menu that no state shows
std::shared_ptr<GameState> GetGameStateForMenu(const Menu& menu);
}  // namespace GameStateTypeFuncs
