#include "game/menus/dialogs/ColourAssistPrompt.h"

#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(ColourAssistPrompt)

void ColourAssistPrompt::Enabled() {
  Tutorial::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &ColourAssistPrompt::PutDown);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelConditionMet>(this, &ColourAssistPrompt::LevelSolved);
}

void ColourAssistPrompt::PutDown(GameEventData&) {
  if (!SaveSystem::HasData()) return;  // the game ends, and lets go of all
  const LevelInterface* level = LevelInterface::Active();
  const SaveData& save = *SaveSystem::data;
  if (save.seenColourAssistPrompt || save.playerPrefs.colourblindMode || Active()) return;
  if (level && level->HasColourblindMode && level->interactable() && level->Level()->ColoursMatter())
    StartTutorial(false);
}

void ColourAssistPrompt::LevelSolved(GameEventData&) {
  if (Active()) Withdraw();
}

void ColourAssistPrompt::SetColourAssistPref(bool active) {
  SaveSystem::data->playerPrefs.colourblindMode = active;
  const LevelInterface* level = LevelInterface::Active();
  if (level && active != level->IsInColourblindMode()) {  // it comes in its other colours, behind falling sheets
    MenuManager::Instance()->DoSuperficialTransitionWipe();
    constexpr float kUntilCovered = 0.35f;
    auto change = [] { GameManager::Instance()->levelManager->ResetLevel(false); };
    TheTweens.Call(kUntilCovered, {this, change}, {.realTime = true, .on = &object()});
  }
  CompleteTutorial();
}

void ColourAssistPrompt::OnTutorialComplete() { SaveSystem::data->seenColourAssistPrompt = true; }
