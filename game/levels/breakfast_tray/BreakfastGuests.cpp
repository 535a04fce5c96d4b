#include "game/levels/breakfast_tray/BreakfastGuests.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(BreakfastGuests)

void BreakfastGuests::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(crumbs, this, &BreakfastGuests::Removed);
}

void BreakfastGuests::Removed(RemovableObject& crumb) {
  const Vec2 at = crumb.object().Position().xy();
  SceneObject* next = nullptr;
  for (SceneObject* guest : guests) {
    if (!guest || guest->IsActive()) continue;
    const bool isNearer = !next || Length(guest->Position().xy() - at) < Length(next->Position().xy() - at);
    if (isNearer && (!next || guest != guests.back())) next = guest;
  }
  if (next) next->SetActive(true);
  else if (feast) feast->SetRotation(at.y > 0 ? 180 : 0);
}
