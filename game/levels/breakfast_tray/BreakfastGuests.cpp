#include "game/levels/breakfast_tray/BreakfastGuests.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(BreakfastGuests)

void BreakfastGuests::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(crumbs, this, &BreakfastGuests::Removed);
}

// The nearest one who isn't here yet.
SceneObject* BreakfastGuests::NextGuest(const RemovableObject& crumb) const {
  SceneObject *last = guests.back(), *nearest = nullptr;
  if (crumbs.back() == &crumb && !last->IsActive()) return last;
  auto way = [&](const SceneObject& guest) { return Length((guest.Position() - crumb.object().Position()).xy()); };
  for (SceneObject* guest : guests)
    if (guest != last && !guest->IsActive() && (!nearest || way(*guest) < way(*nearest))) nearest = guest;
  return nearest || last->IsActive() ? nearest : last;
}

void BreakfastGuests::Removed(RemovableObject& crumb) {
  if (SceneObject* next = NextGuest(crumb)) next->SetActive(true);
  else if (feast) feast->SetRotation(crumb.object().Position().y > 0 ? 180 : 0);
}
