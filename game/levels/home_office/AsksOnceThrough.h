#pragma once
#include "game/behaviours/motion/Beckons.h"

// An hourglass that asks to be turned over only when that counts: once its sand has run through.
class AsksOnceThrough : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
