#pragma once
#include "game/objects/ObjectsOrder.h"

// Any order of these books in which each shares a colour with the next.
class ColourChain : public ObjectsOrder {
 public:
  SETTINGS(ObjectsOrder)

  bool ObjectsOrderMatch(Objects objects, bool ignoreNull = false) const override;
};
