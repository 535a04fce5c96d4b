#include "game/menus/widgets/SpriteButton.h"

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"

REGISTER_COMPONENT(SpriteButton)

void SpriteButton::Started() { m_originalColor = object().Need<SpriteRenderer>().color; }

void SpriteButton::Disabled() {
  if (m_mouseEntered) Leave();
}

bool SpriteButton::IsUnderHand() const {
  const GameCursor* hand = GameCursor::Input();
  const auto* collider = object().Get<Collider>();
  const bool isFree = hand && (!hand->interactedObj || hand->IsHolding(object()));
  return isFree && collider && hand->IsOver(*collider) && !hand->PointerOverUIElement();
}

void SpriteButton::LateUpdate() {
  const bool isUnderHand = IsUnderHand();
  if (m_mouseEntered && !isUnderHand) Leave();
  if (!isUnderHand || m_didShoot) return;
  if (!m_mouseEntered) Enter();
  if (InputHelpers::InputGrabPress()) Press();
}

void SpriteButton::Enter() {
  m_mouseEntered = true;
  GameCursor::Input()->SetCursorState(GameCursor::CursorState::Point);
  object().Need<SpriteRenderer>().color = hoverColor;
  SoundFX::Play(hoverSfx);
}

void SpriteButton::Leave() {
  m_mouseEntered = false;
  if (GameCursor* hand = GameCursor::Input()) hand->SetCursorState(GameCursor::CursorState::Hand);
  if (!m_didShoot) object().Need<SpriteRenderer>().color = m_originalColor;
}

void SpriteButton::Press() {
  m_didShoot = oneShot;
  SoundFX::Play(clickSfx);
  if (!TheTweens.IsRunning(m_jump))
    m_jump = TheTweens.Scale(object(), {1.3f, 1.3f, object().LocalScale().z}, 1, {.ease = Ease::Punch});
}
