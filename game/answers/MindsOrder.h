#pragma once
#include "game/answers/Reason.h"

class DragObjectBase;
class ObjectsOrder;

// A row stands in an order that looks neat, but isn't meant. Nothing tells its things apart before each has been in the
// hand.
class MindsOrder : public Reason {
 public:
  std::vector<Ref<DragObjectBase>> row;   // in any order: how they stand from left to right counts
  std::vector<Ref<ObjectsOrder>> orders;  // that are minded
  SETTINGS(Reason, row, orders)

  bool Holds() const override;
};
