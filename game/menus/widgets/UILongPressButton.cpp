/*
 * Holds back a Button's click until the press has lasted pressDuration in real time. Update counts
 * the time; release, leaving and enabling set it back to zero.
 */
#include "game/menus/widgets/UILongPressButton.h"

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/ui/Image.h"

REGISTER_COMPONENT(UILongPressButton)

void UILongPressButton::Enabled() {
  Button::Enabled();
  m_isHeld = false;
  Hold(0);
}

void UILongPressButton::PointerPressed(Vec2 at) {
  Button::PointerPressed(at);
  m_isHeld = IsInteractable();
}

void UILongPressButton::PointerReleased() {
  Button::PointerReleased();
  m_isHeld = false;
  Hold(0);
}

void UILongPressButton::PointerLeft() {
  Button::PointerLeft();
  m_isHeld = false;
  Hold(0);
}

void UILongPressButton::PointerClicked() {
  // With a duration set, the base's click is withheld, because Update raises clicked() itself.
  if (pressDuration <= 0) Button::PointerClicked();
}

void UILongPressButton::Update() {
  Button::Update();
  if (!m_isHeld || pressDuration <= 0) return;
  Hold(m_heldFor + TheClock.realFrame);
  if (m_heldFor < pressDuration) return;
  // Cleared before clicked(), so that one hold acts once, however long it goes on.
  m_isHeld = false;
  clicked();
}

void UILongPressButton::Hold(float seconds) {
  m_heldFor = seconds;
  // Half a second of 2 fills a quarter; the test also avoids dividing by zero.
  if (pressIndicator) pressIndicator->fillAmount = pressDuration > 0 ? Clamp01(seconds / pressDuration) : 0;
}
