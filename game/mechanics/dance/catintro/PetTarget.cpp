#include "game/mechanics/dance/catintro/PetTarget.h"

#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/mechanics/dance/catintro/RadialCatIntro.h"

REGISTER_COMPONENT(PetTarget)

void PetTarget::Enabled() { GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &PetTarget::Pressed); }

void PetTarget::Disabled() {
  GameCursor* cursor = GameCursor::Input();
  if (std::exchange(m_isHovered, false) && cursor) cursor->Reset();
  m_isPressed = false;
}

void PetTarget::Pressed() {
  m_isPressed = true;
  if (const GameCursor* cursor = GameCursor::Input()) m_from = m_farthest = cursor->cursorWorldPos;
  if (CatIntro) CatIntro->OnClick();
}

void PetTarget::Rub(Vec2 hand) {
  constexpr float kBack = 0.5f;  // units
  if (Length(hand - m_from) > Length(m_farthest - m_from)) m_farthest = hand;
  if (Length(hand - m_farthest) < kBack) return;
  m_from = std::exchange(m_farthest, hand);
  if (CatIntro) CatIntro->OnClick();
}

void PetTarget::Update() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor || !cursor->cursorActive()) return;
  m_isPressed &= InputHelpers::InputGrab();
  if (m_isPressed) Rub(cursor->cursorWorldPos);
  const bool isHovered = m_isPressed || cursor->CursorIsHoveringLevelObject(*this);
  using Look = GameCursor::CursorState;
  if (isHovered) cursor->SetCursorState(m_isPressed ? Look::Pet2 : Look::Pet1);
  else if (m_isHovered) cursor->Reset();
  m_isHovered = isHovered;
}
