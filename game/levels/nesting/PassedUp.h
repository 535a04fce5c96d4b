#pragma once
#include "game/behaviours/motion/Beckons.h"

// A lid of TupperwareLids that is held up to the hand as long as some of the others lie on the pile: one more.
class PassedUp : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
