#include "game/levels/buttons/MindsOneHeap.h"

#include <algorithm>

#include "game/mechanics/arrangements/Groupables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MindsOneHeap)

bool MindsOneHeap::IsDue() const {
  if (!puzzle || !Beckons::IsDue()) return false;
  const auto isMoving = [](const DragObject* thing) { return thing->isBeingMoved(); };
  const Groupables::ObjectGroup* heap = puzzle->GetGlobalGroupForObject(*puzzle->groupObjects.front());
  return heap && heap->objectsInGroup.size() == puzzle->groupObjects.size() &&
         std::ranges::none_of(heap->objectsInGroup, isMoving);
}
