#pragma once
#include "game/behaviours/motion/Beckons.h"

// The door of a compartment that rattles: left open though all is in order, or shut though all stands outside.
class WantsToBeMoved : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (replaces)
};
