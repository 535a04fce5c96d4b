#include "game/answers/MindsOrder.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(MindsOrder)

bool MindsOrder::Holds() const {
  const auto isKnown = [](const DragObjectBase* thing) {
    return thing && thing->wasInteractedWith && thing->IsAtRest();
  };
  if (!std::ranges::all_of(row, isKnown)) return false;
  ObjectsOrder::Objects stand;
  for (const DragObjectBase* thing : row) stand.push_back(&thing->object());
  StableSort(stand, [](const SceneObject* a, const SceneObject* b) { return a->Position().x < b->Position().x; });
  return std::ranges::any_of(orders, [&](ObjectsOrder* order) { return order && order->OrderMatches(stand); });
}
