#pragma once
#include "game/answers/Reason.h"

class WantsRoom;

// All tins are in order, but some stand before the door: whoever is behind it gets no supper.
class TinsThought : public Reason {
 public:
  Ref<WantsRoom> door;
  SETTINGS(Reason, door)

  bool Holds() const override;
};
