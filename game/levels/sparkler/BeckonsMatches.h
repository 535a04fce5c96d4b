#pragma once
#include "game/behaviours/motion/Beckons.h"

// The white matchbox: as soon as every match stands upright in some box, it asks for them, and later for its white one
// to be taken out.
class BeckonsMatches : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
