#pragma once
#include "game/answers/Reason.h"

class SweptFloor;

// Somebody thinks of a heap once the wind has brought back what was swept out, and then once more.
class WishesForHeap : public Reason {
 public:
  Ref<SweptFloor> floor;
  SETTINGS(Reason, floor)

  bool Holds() const override;
};
