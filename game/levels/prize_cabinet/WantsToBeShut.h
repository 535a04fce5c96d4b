#pragma once
#include "game/behaviours/motion/Beckons.h"

// The door of a compartment that rattles once all is in order, and only this one is left open.
class WantsToBeShut : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (replaces)
};
