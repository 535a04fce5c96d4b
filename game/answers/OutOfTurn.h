#pragma once
#include "game/answers/Reason.h"

class ObjectsOrder;

// It breaks the order of a row that is wrong: without such things, as few as can be, the others would follow it. It
// minds that once the row looks neat by another order; or else once it alone stands out, or the hand has rested long.
class OutOfTurn : public Reason {
 public:
  Ref<ObjectsOrder> order;  // from left to right, or back
  Ref<Reason> neat;         // may be empty
  SETTINGS(Reason, order, neat)

  bool Holds() const override;
};
