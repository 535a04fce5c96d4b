#include "game/menus/widgets/DragObjectUI.h"

#include "engine/ui/RectTransform.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(DragObjectUI)

void DragObjectUI::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_MenuItemGrabbed>(this, &DragObjectUI::Grabbed);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &DragObjectUI::Released);
}

void DragObjectUI::Grabbed(GameEventData& data) {
  if (data.MenuItem && &data.MenuItem->object() == &object()) m_isBeingHeld = true;
}
void DragObjectUI::Released(GameEventData& data) {
  if (data.SceneObject == &object()) m_isBeingHeld = false;
}
