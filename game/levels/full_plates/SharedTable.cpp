#include "game/levels/full_plates/SharedTable.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/levels/full_plates/Neighbour.h"
#include "game/mechanics/switches/IndexedSprite.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(SharedTable)

void SharedTable::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(plates, this, &SharedTable::LetGo);
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(plates, this, &SharedTable::Changed);
}

void SharedTable::Started() {
  SetObjects(plates);
  RegisterObjectController();
  for (const DragObject* plate : plates) m_places.push_back(plate->object().Position());
}

bool SharedTable::HasTreatOf(const Neighbour& neighbour) const {
  return std::ranges::any_of(plates, [&](const DragObject* plate) {
    return plate->object().Need<IndexedSprite>().CurrentIndex == neighbour.treat;
  });
}

bool SharedTable::IsHeldBefore(const Collider& window) const {
  return std::ranges::any_of(plates, [&window](const DragObject* plate) {
    return plate->isBeingHeld && window.Contains(plate->object().Position().xy());
  });
}

bool SharedTable::IsAtRest() const {
  return std::ranges::all_of(plates, [](const DragObject* plate) { return plate->IsAtRest(); }) &&
         std::ranges::none_of(neighbours, [](const Neighbour* one) { return one->IsBusy(); });
}

void SharedTable::LetGo(DragObject& plate) {
  const Vec2 at = plate.object().Position().xy();
  const auto receives = [at](const Neighbour* one) { return one->window->Contains(at); };
  const auto receiver = std::ranges::find_if(neighbours, receives);
  if (receiver != neighbours.end()) {
    (*receiver)->Exchange(&plate);
    return;
  }
  if (cat->object().Need<Collider>().Contains(at)) cat->Answer();
  constexpr float near = 0.01f;
  const Vec3 place = m_places[Helpers::IndexOf(plates, &plate)];
  if (Length(place.xy() - at) > near) plate.SlideTo(place);
  else Judge();
}

// Whatever lies on the place below changes with it.
Vec3 SharedTable::MakeRoom(DragObject& plate, const Neighbour& above) {
  const auto distance = [&](const Vec3& place) { return std::abs(place.x - above.object().Position().x); };
  const auto nearest = std::ranges::min_element(m_places, {}, distance);
  Vec3& own = m_places[Helpers::IndexOf(plates, &plate)];
  if (&own == &*nearest) return own;
  std::swap(own, *nearest);
  DragObject& other = *plates[nearest - m_places.begin()];
  if (other.IsAtRest()) other.SlideTo(*nearest);
  return own;
}

// What is still on its way will be something else.
void SharedTable::Judge() {
  Report(IsAtRest() && std::ranges::all_of(neighbours, [this](const Neighbour* one) { return HasTreatOf(*one); }));
}
