#pragma once
#include "game/answers/Reason.h"

class DragObjectBase;
class ObjectsOrder;

// A row that the player has touched stands in an order that looks neat, but isn't meant; or in any other.
class MindsOrder : public Reason {
 public:
  std::vector<Ref<DragObjectBase>> row;   // in any order: how they stand from left to right counts
  std::vector<Ref<ObjectsOrder>> orders;  // that are minded
  bool onceAllAreKnown = false;           // nothing tells them apart before each has been in the hand
  bool onlyThese = false;                 // not also any other
  SETTINGS(Reason, row, orders, onceAllAreKnown, onlyThese)

  bool Holds() const override;
};
