#pragma once
#include "game/behaviours/motion/Beckons.h"

// A cracker in a row: when it is its turn, and the hand is empty, it stirs again and again.
class WantsToBePulled : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;  // (replaces)
};
