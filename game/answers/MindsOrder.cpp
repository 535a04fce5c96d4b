#include "game/answers/MindsOrder.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(MindsOrder)

bool MindsOrder::Holds() const {
  const auto isAtRest = [](const DragObjectBase* thing) { return thing && thing->IsAtRest(); };
  const auto wasTouched = [](const DragObjectBase* thing) { return thing && thing->wasInteractedWith; };
  const auto touched = std::ranges::count_if(row, wasTouched);
  if (!std::ranges::all_of(row, isAtRest)) return false;
  if (!onlyThese && touched > 0) return true;
  if (touched < (onceAllAreKnown ? std::ssize(row) : 1)) return false;
  ObjectsOrder::Objects stand;
  for (const DragObjectBase* thing : row) stand.push_back(&thing->object());
  StableSort(stand, [](const SceneObject* a, const SceneObject* b) { return a->Position().x < b->Position().x; });
  return std::ranges::any_of(orders, [&](ObjectsOrder* order) { return order && order->OrderMatches(stand); });
}
