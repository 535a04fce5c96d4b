/*
 * Answers what the game manager asks of a state: which level and seed to start, what its menu
 * opens with, and whether another state should take its place. ContextualState is asked before
 * Init, while the state has no data yet; level, seed and menu data are asked after it. Without
 * data, play goes on with the stored level and no seed. The functions at the end turn types and
 * menus into new states.
 */
#include "game/flow/GameStates.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/menus/MenuManager.h"

void GameState::ReportWrongData() const {
  // Through a reference to a polymorphic type, typeid names the actual kind of data and not the
  // base.
  const GameStateData& data = *m_stateData;
  LogError(Name() + " can't use " + TypeName(typeid(data)));
}

// ---- Play

RuzirEdozDetails Gameplay_GameState::RuzirEdozDetails() const {
  Gameplay_GameStateData* data = GameplayStateData();
  return data ? data->RuzirEdozDetails : ::RuzirEdozDetails();
}

bool Gameplay_GameState::ProceedToNextLevel() const {
  return GameplayStateData() && GameplayStateData()->ProceedToNextLevel();
}

bool Gameplay_GameState::ShuffleLevels() const { return GameplayStateData() && GameplayStateData()->ShuffleLevels(); }

// A damaged save may hold any number, and a negative one is none: the day would be empty.
int Gameplay_GameState::RandomSeed() const {
  return IsRuzirEdozGame() ? std::max(0, RuzirEdozDetails().levelRandomSeed) : -1;
}

int Gameplay_GameState::GetLevelIndex() const {
  if (IsRuzirEdozGame()) return RuzirEdozDetails().levelIndex;
  GameManager* game = GameManager::Instance();
  GameState* previous = game->GetPreviousState();
  // Only the direct way from the title draws a shuffled level. After Title, Levels, Game the
  // previous state is Levels, and the result is 0.
  bool shuffleBegins = ShuffleLevels() && previous && previous->GameStateType() == GameStateType::Title;
  return shuffleBegins ? game->levelManager->GetShuffledLevelIndex(true) : 0;
}

std::shared_ptr<GameState> Gameplay_GameState::ContextualState() const {
  LevelInterface* level = LevelInterface::Active();
  if (!level || !level->Completed() || !level->ShowRetryMenu()) return nullptr;
  const Gameplay_GameState* play = GameManager::Instance()->GameplayState();
  // The last play state is asked, since this one has no data before Init. If that one proceeds to
  // the next level, no retry screen comes between.
  if (play && play->ProceedToNextLevel()) return nullptr;
  const MenuManager* menus = MenuManager::Instance();
  Menu* menu = menus ? menus->ActiveMenu() : nullptr;
  // Play chosen on the retry menu must get through, or the menu would lead back to itself.
  if (menu && &menu->Class() == ClassOf<RetryMenu>) return nullptr;
  return std::make_shared<RetryUI_GameState>();
}

// ---- What menus open with

std::shared_ptr<MenuData> RuzirEdoz_GameState::MenuData() const {
  auto* data = DataAs<RuzirEdoz_GameStateData>();
  return data ? std::make_shared<RuzirEdoz_MenuData>(data->ExitedLevel, data->LevelComplete) : nullptr;
}

std::shared_ptr<MenuData> ReplayUI_GameState::MenuData() const {
  auto* data = DataAs<ReplayUI_GameStateData>();
  return data ? std::make_shared<ReplayUI_MenuData>(data->ExcludeBackgroundColors) : nullptr;
}

std::shared_ptr<MenuData> Archive_GameState::MenuData() const { return std::make_shared<LevelsTrack_MenuData>(true); }

std::shared_ptr<MenuData> GameplayModal_GameState::MenuData() const {
  // A plain cast: unlike DataAs, it logs nothing for data of another kind.
  auto* data = dynamic_cast<GameplayModal_GameStateData*>(StateData().get());
  if (data && data->Tutorial) return std::make_shared<GameplayModal_MenuData>(data->Tutorial);
  if (data && data->ModalContent) return std::make_shared<GameplayModal_MenuData>(data->ModalContent);
  return nullptr;
}

// ---- By type

std::shared_ptr<GameState> GameStateTypeFuncs::GetGameStateFromType(GameStateType type) {
  switch (type) {
    case GameStateType::None: return nullptr;
    case GameStateType::Title: return std::make_shared<Title_GameState>();
    case GameStateType::Menu: return std::make_shared<Menu_GameState>();
    case GameStateType::Levels: return std::make_shared<Levels_GameState>();
    case GameStateType::Hint: return std::make_shared<Hint_GameState>();
    case GameStateType::Settings: return std::make_shared<Settings_GameState>();
    case GameStateType::Game:
    // Credits are played as a level, and the state made for them reports its type as Game.
    case GameStateType::Credits: return std::make_shared<Gameplay_GameState>();
    case GameStateType::Intro: return std::make_shared<Intro_GameState>();
    case GameStateType::RuzirEdoz: return std::make_shared<RuzirEdoz_GameState>();
    case GameStateType::Replay: return std::make_shared<ReplayUI_GameState>();
    case GameStateType::DLCLevels: return std::make_shared<DLCLevels_GameState>();
    case GameStateType::Retry: return std::make_shared<RetryUI_GameState>();
    case GameStateType::Archive: return std::make_shared<Archive_GameState>();
    case GameStateType::GameplayModal: return std::make_shared<GameplayModal_GameState>();
  }
  return nullptr;
}

std::shared_ptr<GameState> GameStateTypeFuncs::GetGameStateForMenu(const Menu& menu) {
  // Starts at 1 because None yields null, which the loop would dereference. GameplayModal has to
  // stay the last type, and each type before it needs a case above. Play has no menu type, so it
  // never matches.
  for (int type = 1; type <= static_cast<int>(GameStateType::GameplayModal); ++type)
    if (auto state = GetGameStateFromType(static_cast<GameStateType>(type)); state->GetMenuType() == &menu.Class())
      return state;
  return nullptr;
}

GameStateType GameStateTypeFuncs::GetGameStateTypeForMenu(const Menu& menu) {
  auto state = GetGameStateForMenu(menu);
  return state ? state->GameStateType() : GameStateType::None;
}
