#pragma once
#include "game/behaviours/motion/Beckons.h"

// Whoever waits for all colours. As long as there aren't as many as can be mixed, a hand that rests lets them think of
// how another one is made.
class MissesMixture : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
