#pragma once
#include "game/behaviours/motion/Beckons.h"

class Groupables;

// Beckons once all things of a puzzle lie in one heap, and aren't in order.
class MindsOneHeap : public Beckons {
 public:
  Ref<Groupables> puzzle;
  SETTINGS(Beckons, puzzle)

 protected:
  bool IsDue() const override;
};
