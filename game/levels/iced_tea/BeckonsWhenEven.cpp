#include "game/levels/iced_tea/BeckonsWhenEven.h"

#include <algorithm>

#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(BeckonsWhenEven)

bool BeckonsWhenEven::IsDue() const {
  const auto differ = [](const IndexedAttribute* one, const IndexedAttribute* other) {
    return one->CurrentIndex != other->CurrentIndex;
  };
  return Beckons::IsDue() && std::ranges::adjacent_find(glasses, differ) == glasses.end();
}
