#include "game/levels/dance/catintro/PetTarget.h"

#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/dance/catintro/RadialCatIntro.h"

REGISTER_COMPONENT(PetTarget)

void PetTarget::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &PetTarget::Pressed);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &PetTarget::Released);
}

void PetTarget::Disabled() {
  GameCursor* cursor = GameCursor::Input();
  if (std::exchange(m_isHovered, false) && cursor) cursor->Reset();
  m_isPressed = false;
}

void PetTarget::Pressed() {
  m_isPressed = true;
  if (CatIntro) CatIntro->OnClick();
}

void PetTarget::Released() { m_isPressed = false; }

void PetTarget::Update() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor || !cursor->cursorActive()) return;
  const bool isHovered = m_isPressed || cursor->CursorIsHoveringLevelObject(*this);
  using Look = GameCursor::CursorState;
  if (isHovered) cursor->SetCursorState(m_isPressed ? Look::Pet2 : Look::Pet1);
  else if (m_isHovered) cursor->Reset();
  m_isHovered = isHovered;
}
