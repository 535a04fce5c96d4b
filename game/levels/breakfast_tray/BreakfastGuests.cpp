#include "game/levels/breakfast_tray/BreakfastGuests.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(BreakfastGuests)

void BreakfastGuests::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(crumbs, this, &BreakfastGuests::Removed);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(crumbs, this, &BreakfastGuests::LaidDown);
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

// Before a guest's beak it is taken.
void BreakfastGuests::LaidDown(RemovableObject& crumb) {
  constexpr float reach = 0.4f;
  const Vec2 at = crumb.object().Position().xy();
  auto takes = [&](const SceneObject* guest) {
    const auto* body = guest && guest->IsActive() ? guest->Get<Collider>() : nullptr;
    if (!body || crumb.Placed() || !body->WorldBounds().Flat().Grown(reach).Contains(at)) return;
    crumb.RemoveObject(Unit(guest->Position().xy() - at));
  };
  takes(firstGuest);
  for (const SceneObject* guest : guests) takes(guest);
}

void BreakfastGuests::Removed(RemovableObject& crumb) {
  if (SceneObject* next = NextGuest(crumb)) next->SetActive(true);
  else if (feast) feast->SetRotation(crumb.object().Position().y > 0 ? 180 : 0);
}
