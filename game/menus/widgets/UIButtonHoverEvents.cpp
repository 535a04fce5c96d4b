/*
 * Tells the game's cursor when a button is entered and left, and plays the hover and press sounds.
 * Pointer events and the two operations share the same path, and m_isPointedAt lets an exit
 * through only after an entry that reached the cursor.
 */
#include "game/menus/widgets/UIButtonHoverEvents.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Selectable.h"
#include "game/audio/SoundFX.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(UIButtonHoverEvents)

bool UIButtonHoverEvents::IsLocked() const {
  // An object without a Selectable counts as unlocked.
  const auto* button = object().Get<Selectable>();
  return button && !button->IsInteractable();
}

void UIButtonHoverEvents::OnButtonHover() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor || IsLocked()) return;
  cursor->OnButtonHover();
  m_isPointedAt = true;
  if (SoundFX* sounds = SoundFX::Instance()) SoundFX::Play(sounds->hoverSounds);
}

// Also when it has been locked meanwhile.
void UIButtonHoverEvents::OnButtonExit() {
  GameCursor* cursor = GameCursor::Input();
  // The exchange makes a second exit harmless, as when Disabled follows PointerLeft.
  if (std::exchange(m_isPointedAt, false) && cursor) cursor->OnButtonExit();
}

void UIButtonHoverEvents::PointerPressed(Vec2) {
  if (SoundFX* sounds = SoundFX::Instance(); sounds && !IsLocked()) SoundFX::Play(sounds->pressSounds);
}

// It would never see the hand leave.
void UIButtonHoverEvents::Disabled() { OnButtonExit(); }
