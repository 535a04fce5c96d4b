#include "game/menus/widgets/UIButtonHoverEvents.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Selectable.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(UIButtonHoverEvents)

void UIButtonHoverEvents::OnButtonHover() {
  const auto* button = object().Get<Selectable>();
  GameCursor* cursor = GameCursor::Input();
  if (!cursor || (button && !button->IsInteractable())) return;
  cursor->OnButtonHover();
  m_isPointedAt = true;
}

// Also when it has been locked meanwhile.
void UIButtonHoverEvents::OnButtonExit() {
  GameCursor* cursor = GameCursor::Input();
  if (std::exchange(m_isPointedAt, false) && cursor) cursor->OnButtonExit();
}

// It would never see the hand leave.
void UIButtonHoverEvents::Disabled() { OnButtonExit(); }
