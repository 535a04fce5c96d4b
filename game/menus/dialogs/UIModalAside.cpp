#include "game/menus/dialogs/UIModalAside.h"

#include "engine/ui/RectTransform.h"
#include "game/menus/MenuManager.h"
#include "game/menus/Subjects.h"
#include "game/menus/success/RetryMenu.h"

REGISTER_COMPONENT(UIModalAside)

Vec2 UIModalAside::PlaceFor(Vec2 size) const {
  const RectTransform& bar = *MenuManager::Instance()->GetMenu<RetryMenu>()->MenuTriggerArea;
  return Subjects().EmptiestPlace(size, bar.Size().y * bar.object().LocalScale().y);
}
