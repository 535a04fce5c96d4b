#pragma once
#include "game/behaviours/motion/Beckons.h"

// A board that wants the pile once everything stands on one, but elsewhere.
class BeckonsPile : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
