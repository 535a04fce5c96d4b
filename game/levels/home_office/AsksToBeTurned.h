#pragma once
#include "game/behaviours/motion/Beckons.h"

// An hourglass that asks to be turned over as long as it never was.
class AsksToBeTurned : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
