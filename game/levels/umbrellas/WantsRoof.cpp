#include "game/levels/umbrellas/WantsRoof.h"

#include <algorithm>

#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(WantsRoof)

bool WantsRoof::Holds() const {
  auto rests = [](const IndexedAttribute* umbrella) {
    return umbrella->CurrentIndex == 0 && umbrella->object().Need<DragObject>().IsAtRest();
  };
  return std::ranges::all_of(umbrellas, rests);
}
