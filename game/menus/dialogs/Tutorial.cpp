#include "game/menus/dialogs/Tutorial.h"

#include "engine/core/Waits.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(Tutorial)

void Tutorial::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ModalDismissed>(this, &Tutorial::DismissTutorialModal);
}

void Tutorial::StartTutorial(bool tooltip) {
  if (tooltip) TutorialStartContent->allowDismissal = true;
  RunningLevel::SetInteractable(false);
  m_tutorialActive = true;
  Show(tooltip ? 0 : TutorialPopDelay, LevelInterface::Active());
}

Routine Tutorial::Show(float delay, Ref<LevelInterface> level) {
  co_await RealSeconds(delay);
  co_await Until([&] { return !level || LevelInterface::Active() != level || TheGame().IsPlayingState(); });
  if (LevelInterface::Active() != level) co_return void(m_tutorialActive = false);  // the player has left it
  MenuManager::Instance()->modalWindow->ShowWhenFree(TutorialStartContent);
}

void Tutorial::CompleteTutorial() {
  OnTutorialComplete();
  SaveSystem::SaveGame();  // nobody is told, or asked, twice
  m_tutorialActive = false;
  if (LevelInterface* level = LevelInterface::Active()) level->SetInteractable(!level->Completed());
  MenuManager::Instance()->modalWindow->Close();
  GameManager& game = TheGame();
  if (ReturnToPrevStateOnComplete && game.GameState->GameStateType() == GameStateType::GameplayModal) game.Back();
}
