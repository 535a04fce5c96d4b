#pragma once
#include "game/objects/ObjectsOrder.h"

// An order of pairs, from the lowest to the highest. The two of a pair are alike, so either may come first.
class Staircase : public ObjectsOrder {
 public:
  SETTINGS(ObjectsOrder)

  bool ObjectsOrderMatch(Objects objects, bool ignoreNull = false) const override;
};
