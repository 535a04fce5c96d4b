#include "game/menus/MainMenu.h"

#include "game/events/GameEventManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(MainMenu)

static GameManager& Game() { return *GameManager::Instance(); }
static LevelInterface& Level() { return *LevelInterface::Active(); }
static bool MayAct() { return !MenuManager::Instance()->IsTransitioning() && LevelInterface::Active(); }

static void Show(SceneObject* button, bool isWanted) {
  if (button) button->SetActive(isWanted);
}

void MainMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  const bool isShuffled = Game().levelManager->ShuffleActive();
  const bool hasHintMenu = MenuManager::Instance()->GetMenuForState(Hint_GameState());
  Show(levelsButton, !Level().IsRuzirEdoz() && !isShuffled);
  Show(skipButton, Level().Skippable() || (isShuffled && !Level().Completed()));
  Show(resetButton, Level().Resettable());
  Show(hintButton, hasHintMenu && Level().HintAvailable());
  m_currentThemeIndex = GetCurrentMenuThemeIndex();
  SetActiveTheme();
  Menu::Setup(std::move(menuData));
}

int MainMenu::GetCurrentMenuThemeIndex() const {
  const DLCDetails* expansion = Level().DLCDetails();
  return expansion ? 1 + Game().DLCManager->GetDLCIndex(expansion->key) : 0;
}

void MainMenu::ResumeGame() {
  if (MayAct()) Game().ResumeGame();
}

void MainMenu::ResetLevel() {
  if (!MayAct()) return;
  SetInteractive(false);
  Game().ResetLevel();
}

void MainMenu::SkipLevel() {
  if (!MayAct() || Level().IsRuzirEdoz()) return;
  auto play = Game().GameplayState()->StateData();
  if (Gameplay_GameStateData* data = Game().GameplayState()->GameplayStateData()) data->SetProceedToNextLevel(true);
  Game().SetGameState<Gameplay_GameState>(play);
  LevelInterface& skipped = Level();
  skipped.SetInteractable(false);
  Game().levelManager->LevelComplete(skipped, skipped.Level()->solvedSolutionId);  // or only its closing scene is
  GameEventManager::AddGameEvent<GameEvent_LevelSkipped>({.LevelInterface = &skipped});
}

void MainMenu::HintMenu() {
  if (MayAct()) Game().SetGameState<Hint_GameState>();
}

void MainMenu::LevelSelect() {
  if (!MayAct()) return;
  Game().SetGameState(Level().IsDLCLevel()       ? GameStateType::DLCLevels
                      : Level().IsArchiveLevel() ? GameStateType::Archive
                      : Level().IsRuzirEdoz()    ? GameStateType::RuzirEdoz
                                                 : GameStateType::Levels);
}

void MainMenu::SettingsMenu() {
  if (MayAct()) Game().SetGameState<Settings_GameState>();
}

void MainMenu::ExitGame() {
  if (!MayAct()) return;
  const bool isDaily = Game().GameplayState() && Game().GameplayState()->IsRuzirEdozGame();
  GameEventManager::AddGameEvent<GameEvent_LevelExited>({.LevelInterface = LevelInterface::Active()});
  Game().levelManager->StopGame(true);
  if (isDaily) Game().SetGameState<RuzirEdoz_GameState>(std::make_shared<RuzirEdoz_GameStateData>(true, false));
  else Game().SetGameState<Title_GameState>();
}
