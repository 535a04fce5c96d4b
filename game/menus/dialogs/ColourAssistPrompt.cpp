#include "game/menus/dialogs/ColourAssistPrompt.h"

#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(ColourAssistPrompt)

void ColourAssistPrompt::Enabled() {
  Tutorial::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this, &ColourAssistPrompt::OfferFor);
}

void ColourAssistPrompt::OfferFor(GameEventData& data) {
  const LevelInterface& level = *data.LevelInterface;
  if (level.HasColourblindMode && level.Level()->ColoursMatter()) AskWhenSeen(data.LevelInterface);
}

// Whoever is asked has seen the colours, and holds nothing. The level goes on: who plays on is asked in the next one.
Routine ColourAssistPrompt::AskWhenSeen(Ref<LevelInterface> level) {
  co_await Seconds(SecondsToLook);
  const GameManager& game = *GameManager::Instance();
  const auto isBusy = [&] {
    const GameCursor* hand = GameCursor::Input();
    return !level->interactable() || !game.IsPlayingState() || (hand && hand->isHoldingObject);
  };
  while (level && LevelInterface::Active() == level && isBusy()) co_await NextFrame();
  const SaveData& save = *SaveSystem::data;
  if (!level || LevelInterface::Active() != level || save.seenColourAssistPrompt || save.playerPrefs.colourblindMode)
    co_return;
  MenuManager::Instance()->modalWindow->ShowWhenFree(TutorialStartContent);
}

void ColourAssistPrompt::SetColourAssistPref(bool active) {
  SaveSystem::data->playerPrefs.colourblindMode = active;
  const LevelInterface* level = LevelInterface::Active();
  if (level && active != level->IsInColourblindMode()) {  // it comes again in its other colours, behind falling sheets
    MenuManager::Instance()->DoSuperficialTransitionWipe();
    constexpr float kUntilCovered = 0.35f;
    auto change = [] { GameManager::Instance()->levelManager->ResetLevel(false); };
    TheTweens.Call(kUntilCovered, {this, change}, {.realTime = true, .on = &object()});
  }
  CompleteTutorial();
}

void ColourAssistPrompt::OnTutorialComplete() { SaveSystem::data->seenColourAssistPrompt = true; }
