#pragma once
#include "game/objects/ObjectsOrder.h"

// An order of pairs, as Bookshelf judges it.
class Staircase : public ObjectsOrder {
 public:
  SETTINGS(ObjectsOrder)

  bool ObjectsOrderMatch(Objects objects, bool ignoreNull = false) const override;
};
