#pragma once
#include "game/answers/Reason.h"

class DistributedObjectsSolution;

// The wish in a thought of something that is missed: it goes together with another thing, and still stands apart. Where
// one of the orders has begun, with a set that is complete, it is of that order, else of the first.
class TwoApart : public Reason {
 public:
  std::vector<Ref<DistributedObjectsSolution>> orders;
  SETTINGS(Reason, orders)

  void Show() override;
};
