#include "game/menus/MainMenu.h"

#include "engine/core/Waits.h"
#include "engine/ui/TextLocalizer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(MainMenu)

static LevelInterface& Level() { return *LevelInterface::Active(); }
static bool MayAct() { return !MenuManager::Instance()->IsTransitioning() && LevelInterface::Active(); }

static bool IsDaily() { return TheGame().GameplayState() && TheGame().GameplayState()->IsRuzirEdozGame(); }

static void Offer(SceneObject* button, bool isWanted) {
  if (button) button->SetActive(isWanted);
}

void MainMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  const bool isShuffled = TheGame().levelManager->ShuffleActive();
  const bool hasHintMenu = MenuManager::Instance()->GetMenuForState(Hint_GameState());
  Offer(levelsButton, !Level().IsRuzirEdoz() && !isShuffled);
  Offer(skipButton, Level().Skippable() || (isShuffled && !Level().Completed()));
  Offer(resetButton, Level().Resettable());
  Offer(hintButton, hasHintMenu && Level().HintAvailable());
  if (exitText) exitText->SetText({"UI", IsDaily() ? "menu_daily" : "menu_title"});
  m_currentThemeIndex = GetCurrentMenuThemeIndex();
  SetActiveTheme();
  Menu::Setup(std::move(menuData));
}

int MainMenu::GetCurrentMenuThemeIndex() const {
  const DLCDetails* expansion = Level().DLCDetails();
  return expansion ? 1 + TheGame().DLCManager->GetDLCIndex(expansion->key) : 0;
}

void MainMenu::ResumeGame() {
  if (MayAct()) TheGame().ResumeGame();
}

void MainMenu::ResetLevel() {
  if (!MayAct()) return;
  SetInteractive(false);
  StartOver();
}

// The level is seen behind the menu, so all in it has to start before it is drawn.
Task<> MainMenu::StartOver() {
  co_await BeforeStarts();
  if (LevelInterface::Active()) TheGame().ResetLevel();
}

void MainMenu::SkipLevel() {
  if (!MayAct() || Level().IsRuzirEdoz()) return;
  auto play = TheGame().GameplayState()->StateData();
  if (Gameplay_GameStateData* data = TheGame().GameplayState()->GameplayStateData()) data->SetProceedToNextLevel(true);
  TheGame().SetGameState<Gameplay_GameState>(play);
  LevelInterface& skipped = Level();
  skipped.SetInteractable(false);
  TheGame().levelManager->LevelComplete(skipped, skipped.Level()->solvedSolutionId);  // or only its closing scene is
  GameEventManager::AddGameEvent<GameEvent_LevelSkipped>({.LevelInterface = &skipped});
}

void MainMenu::HintMenu() {
  if (MayAct()) TheGame().SetGameState<Hint_GameState>();
}

void MainMenu::LevelSelect() {
  if (!MayAct()) return;
  TheGame().SetGameState(Level().IsDLCLevel()       ? GameStateType::DLCLevels
                         : Level().IsArchiveLevel() ? GameStateType::Archive
                         : Level().IsRuzirEdoz()    ? GameStateType::RuzirEdoz
                                                    : GameStateType::Levels);
}

void MainMenu::SettingsMenu() {
  if (MayAct()) TheGame().SetGameState<Settings_GameState>();
}

void MainMenu::ExitGame() {
  if (!MayAct()) return;
  const bool isDaily = IsDaily();
  GameEventManager::AddGameEvent<GameEvent_LevelExited>({.LevelInterface = LevelInterface::Active()});
  TheGame().levelManager->StopGame(true);
  if (isDaily) TheGame().SetGameState<RuzirEdoz_GameState>(std::make_shared<RuzirEdoz_GameStateData>(true, false));
  else TheGame().SetGameState<Title_GameState>();
}
