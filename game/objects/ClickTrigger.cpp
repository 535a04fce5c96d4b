/*
 * Makes the cursor point while it is over a collider, and answers clicks with a sound and an
 * optional animation. LateUpdate polls the hover and compares it with m_triggerIsBeingHovered,
 * while clicks arrive as events and pass through the virtual OnTriggerClicked. Disabling and the
 * end of the level both take the pointing back.
 */
#include "game/objects/ClickTrigger.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(ClickTriggerButtonVisual)
REGISTER_COMPONENT(ClickTrigger)

void ClickTriggerButtonVisual::PressButton() {
  if (buttonAnimator) buttonAnimator->SetTrigger(buttonPress);
}

void ClickTrigger::Enabled() {
  GameEventManager::ListenToItself<GameEvent_TriggerClicked>(this, &ClickTrigger::TriggerClicked);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelComplete>(this, &ClickTrigger::LevelComplete);
}

void ClickTrigger::Disabled() { StopPointing(); }

void ClickTrigger::Started() { m_collider = object().Get<Collider>(); }

bool ClickTrigger::AllowCursorChange() const {
  const GameCursor* cursor = GameCursor::Input();
  if (!allowCursorChange || !cursor || cursor->isHoldingObject) return false;
  const LevelInterface* level = LevelInterface::Active();
  // Where no level is active, nothing more stands in the way.
  return !level || level->interactable();
}

void ClickTrigger::LateUpdate() {
  if (!m_collider) return;
  const GameCursor* cursor = GameCursor::Input();
  bool isHovered = cursor && cursor->IsOver(*m_collider);
  // Entering is repeated while the cursor shows the hand, so pointing resumes once it has let go
  // of an object or been reset elsewhere.
  bool pointsNoMore = isHovered && cursor->cursorState == GameCursor::CursorState::Hand;  // it let go
  if (isHovered && (!m_triggerIsBeingHovered || pointsNoMore)) TriggerEntered();
  else if (!isHovered && m_triggerIsBeingHovered) TriggerExited();
}

void ClickTrigger::TriggerEntered() {
  if (AllowCursorChange()) GameCursor::Input()->SetCursorState(GameCursor::CursorState::Point);
  // Set even if the cursor was not allowed to change: it records the hover, not the cursor's look.
  m_triggerIsBeingHovered = true;
}

void ClickTrigger::TriggerExited() {
  if (AllowCursorChange()) GameCursor::Input()->Reset(false);
  m_triggerIsBeingHovered = false;
}

void ClickTrigger::TriggerClicked() {
  OnTriggerClicked();
  // This clears the hover flag, so a LateUpdate that still finds the cursor here enters anew.
  if (forceCursorResetOnClick) TriggerExited();
}

void ClickTrigger::OnTriggerClicked() {
  if (optionalButtonVisual) optionalButtonVisual->PressButton();
  SoundFX::Play(optionalTriggerSounds);
}

void ClickTrigger::LevelComplete(GameEventData&) {
  // Without a collider LateUpdate returns at once, so the pointing that ends here can't begin
  // again.
  m_collider = nullptr;
  StopPointing();
}

// It is over, and would never see the hand leave.
void ClickTrigger::StopPointing() {
  // AllowCursorChange() is not asked, as it refuses in a level that takes no input and the cursor
  // would go on pointing. The check of isPointing() leaves a cursor in another state alone.
  if (!std::exchange(m_triggerIsBeingHovered, false) || !allowCursorChange) return;
  if (GameCursor* cursor = GameCursor::Input(); cursor && cursor->isPointing()) cursor->Reset(false);
}
