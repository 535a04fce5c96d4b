#include "game/levels/candles/LeftOver.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LeftOver)

bool LeftOver::IsLeftOver(DragObject& thing) const {
  const Collider* place = things[&thing == things[0]]->ActiveTarget();  // of one of the others
  const auto isThere = [&](DragObject* other) { return !other->isBeingHeld && other->ActiveTarget() == place; };
  return place && !thing.isBeingHeld && !isThere(&thing) &&
         std::ranges::all_of(things, [&](DragObject* other) { return other == &thing || isThere(other); });
}

void LeftOver::Update() {
  for (DragObject* thing : things) thing->isMisfit = IsLeftOver(*thing);
}
