#include "game/mechanics/storage/DraggableLidObject.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(DraggableLidObject)

void DraggableLidObject::Close(Callback<>) {
  if (isOpen && !ActiveTarget() && !targets->empty() && targets[0]) ObjectEnteredTarget(*targets[0]);
}

void DraggableLidObject::SetOpenState(bool open) {
  isOpen = open;
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
}

void DraggableLidObject::SlideOff() {
  if (isOpen || isBeingHeld) return;
  SetOpenState(true);
  SlideTo(originObjectPos);
}

bool DraggableLidObject::OnDrop() {
  const bool isAway = object().Position().xy() != originObjectPos.xy();
  if (InsideTarget() || !isAway) return DragObject::OnDrop();
  SlideTo(originObjectPos);
  return false;
}
