#include "game/behaviours/looks/OrganizeSubrendersOnPlaced.h"

#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(OrganizeSubrendersOnPlaced)

void OrganizeSubrendersOnPlaced::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &OrganizeSubrendersOnPlaced::ReorderSubrenders);
}

void OrganizeSubrendersOnPlaced::ReorderSubrenders(GameEventData&) {
  constexpr float onceAllHasSettled = 0.05f;
  auto* dragObject = object().Get<DragObject>();
  if (!dragObject || !dragObject->Placed()) return;
  TheTweens.Call(onceAllHasSettled, {dragObject, [dragObject] { dragObject->SetSortOrderAndZDepth(0); }},
                 {.on = &object()});
}
