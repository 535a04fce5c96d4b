#pragma once
#include "game/behaviours/motion/Beckons.h"

class DragObjectBase;
class ObjectsOrder;

// Beckons as soon as a row that the player has touched stands in an order that looks neat, but isn't meant.
class MindsOrder : public Beckons {
 public:
  std::vector<Ref<DragObjectBase>> row;   // in any order: how they stand from left to right counts
  std::vector<Ref<ObjectsOrder>> orders;  // that are minded
  bool onceAllAreKnown = false;           // nothing tells them apart before each has been in the hand
  SETTINGS(Beckons, row, orders, onceAllAreKnown)

 protected:
  bool IsDue() const override;
};
