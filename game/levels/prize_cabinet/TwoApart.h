#pragma once
#include "game/answers/Reason.h"

class DistributedObjectsSolution;
class SpriteRenderer;

// The wish in a thought of two things side by side: they go together, and still stand apart. Where one of the orders
// has begun, with a set that is complete, it is two of that order, else of the first.
class TwoApart : public Reason {
 public:
  std::vector<Ref<DistributedObjectsSolution>> orders;
  std::vector<Ref<SpriteRenderer>> pictures;  // of the two
  SETTINGS(Reason, orders, pictures)

  void Show() override;
};
