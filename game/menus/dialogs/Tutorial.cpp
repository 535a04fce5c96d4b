#include "game/menus/dialogs/Tutorial.h"

#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/success/RetryMenu.h"

REGISTER_COMPONENT(Tutorial)

void Tutorial::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ModalDismissed>(this, &Tutorial::DismissTutorialModal);
}

void Tutorial::StartTutorial(bool tooltip) {
  if (tooltip) TutorialStartContent->allowDismissal = true;
  if (StopsPlay()) RunningLevel::SetInteractable(false);
  m_tutorialActive = true;
  Show(tooltip ? 0 : TutorialPopDelay, LevelInterface::Active());
}

static bool BarIsUp() {
  const auto* bar = MenuManager::Instance()->GetMenu<RetryMenu>();
  return bar && bar->IsActiveMenu() && bar->State() == RetryMenu::MenuState::Showing;
}

Routine Tutorial::Show(float delay, Ref<LevelInterface> level) {
  const double moment = TheClock.realNow + delay;
  const auto isBusy = [&] {  // it is paused, or the hand has already taken the next thing
    const GameCursor* hand = GameCursor::Input();
    return level && LevelInterface::Active() == level &&
           (!GameManager::Instance()->IsPlayingState() || (hand && hand->interactedObj));
  };
  co_await Until([&] { return BarIsUp() || !m_tutorialActive || (TheClock.realNow >= moment && !isBusy()); });
  if (!m_tutorialActive) co_return;
  const bool isInTheWay = BarIsUp();
  if (isInTheWay) OnTutorialDropped();
  if (isInTheWay || LevelInterface::Active() != level) co_return void(m_tutorialActive = false);
  MenuManager::Instance()->modalWindow->ShowWhenFree(TutorialStartContent);
}

Routine Tutorial::Withdraw() {
  m_tutorialActive = false;
  co_await Until([] { return !MenuManager::Instance()->modalWindow->IsTransitioning(); });
  UIModal& dialog = *MenuManager::Instance()->modalWindow;
  if (dialog.Content() == TutorialStartContent) dialog.Close();
}

void Tutorial::CompleteTutorial() {
  OnTutorialComplete();
  SaveSystem::SaveGame();  // nobody is told, or asked, twice
  m_tutorialActive = false;
  LevelInterface* level = LevelInterface::Active();
  if (level && StopsPlay()) level->SetInteractable(!level->Completed());
  MenuManager::Instance()->modalWindow->Close();
  GameManager& game = TheGame();
  if (ReturnToPrevStateOnComplete && game.GameState->GameStateType() == GameStateType::GameplayModal) game.Back();
}
