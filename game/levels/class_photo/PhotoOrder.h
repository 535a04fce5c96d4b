#pragma once
#include "game/objects/ObjectsOrder.h"

// An order in which a class lines up. By size, the tallest may also stand in the middle.
class PhotoOrder : public ObjectsOrder {
 public:
  SETTINGS(ObjectsOrder)

  bool isBySize = false;

  bool ObjectsOrderMatch(Objects objects, bool ignoreNull = false) const override;
};
