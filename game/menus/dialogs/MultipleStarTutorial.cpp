#include "game/menus/dialogs/MultipleStarTutorial.h"

#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/dialogs/UIModalContent.h"

REGISTER_COMPONENT(MultipleStarTutorial)

void MultipleStarTutorial::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelCompleteEarly>(this, &MultipleStarTutorial::LevelSolved);
}

void MultipleStarTutorial::LevelSolved(GameEventData& data) {
  LevelInterface* level = data.LevelInterface;
  if (SaveSystem::data->seenMultipleSolutionTutorial || Active()) return;
  if (!level || !level->Solved() || level->IsRuzirEdoz()) return;
  const SaveData::LevelCompletionData* before = level->GetLevelCompletionData();
  const bool isNew = !before || !SaveData::GetLevelSolutionData(*before, data.SolutionId);
  if (level->SolutionsFoundCount() + isNew >= level->SolutionCount) return;
  level->PauseTransitionTween();
  StartTutorial(false);
}

void MultipleStarTutorial::OnTutorialComplete() {
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  LevelInterface* level = LevelInterface::Active();
  if (!level || !level->LevelIsLoaded()) return;
  level->Level()->overrideTransitionDelays = {levelTransitionOutDelay, levelTransitionOutDelay};
  level->ResumeTransitionTween();
}
