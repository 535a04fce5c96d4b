#include "game/menus/dialogs/ColourAssistPrompt.h"

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(ColourAssistPrompt)

void ColourAssistPrompt::Enabled() {
  Tutorial::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this, &ColourAssistPrompt::OfferFor);
}

void ColourAssistPrompt::OfferFor(GameEventData& data) {
  const LevelInterface& level = *data.LevelInterface;
  const SaveData& save = *SaveSystem::data;
  if (save.seenColourAssistPrompt || save.playerPrefs.colourblindMode) return;
  if (!level.HasColourblindMode || !level.Level()->ColoursMatter()) return;
  m_level = data.LevelInterface;
  m_rested = 0;
}

// The question stops play, so it would take away the press of a hand that is busy, or on its way.
void ColourAssistPrompt::Update() {
  if (!m_level) return;
  if (LevelInterface::Active() != m_level) return void(m_level = nullptr);
  const GameCursor& hand = *GameCursor::Input();
  const bool isBusy = InputHelpers::InputGrab() || hand.interactedObj || hand.cursorScreenPos != m_handAt;
  m_handAt = hand.cursorScreenPos;
  m_rested = isBusy || !m_level->interactable() ? 0 : m_rested + TheClock.realFrame;
  constexpr float kLongEnough = 1;
  if (m_rested < kLongEnough) return;
  m_level = nullptr;
  TheGame().SetGameState<GameplayModal_GameState>(std::make_shared<GameplayModal_GameStateData>(Ref<Tutorial>(this)));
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
