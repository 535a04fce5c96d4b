#pragma once
#include "engine/core/Component.h"
#include "game/answers/TriesAgain.h"

class DistributedObjectsSolution;

// Two things that go together and still stand apart knock at once. Where one of the orders has begun, with a set that
// is complete, they are of that order, else of the first.
class TwoApart : public Component, public ITries {
 public:
  std::vector<Ref<DistributedObjectsSolution>> orders;
  SETTINGS(Component, orders)

  bool IsInVain() const override { return true; }
  void Try() override;
};
