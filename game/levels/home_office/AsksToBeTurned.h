#pragma once
#include "game/behaviours/motion/Beckons.h"

// An hourglass that asks to be turned over when it is time, unless the cat has the computer.
class AsksToBeTurned : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
