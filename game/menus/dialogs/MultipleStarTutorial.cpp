#include "game/menus/dialogs/MultipleStarTutorial.h"

#include <cmath>

#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/dialogs/UIModalContent.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(MultipleStarTutorial)

void MultipleStarTutorial::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelCompleteEarly>(this, &MultipleStarTutorial::LevelSolved);
}

void MultipleStarTutorial::LevelSolved(GameEventData& data) {
  LevelInterface* level = data.LevelInterface;
  if (SaveSystem::data->seenMultipleSolutionTutorial || Active()) return;
  if (!level || !level->Solved() || level->SolutionCount <= 1 || level->IsRuzirEdoz()) return;
  level->PauseTransitionTween();
  StartTutorial(false);
}

// The dialog keeps to the side where less of what has been put in order lies.
void MultipleStarTutorial::OnTutorialStart() {
  float side = 0;
  for (const LevelObject* thing : LevelInterface::Active()->allLevelObjects())
    if (thing) side += thing->object().Position().x;
  TutorialStartContent->modalPlace.x = std::copysign(TutorialStartContent->modalPlace.x, -side);
}

void MultipleStarTutorial::OnTutorialComplete() {
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  LevelInterface* level = LevelInterface::Active();
  if (!level || !level->LevelIsLoaded()) return;
  level->Level()->overrideTransitionDelays = {levelTransitionOutDelay, levelTransitionOutDelay};
  level->ResumeTransitionTween();
}
