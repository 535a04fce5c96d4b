#pragma once
#include "game/behaviours/motion/Beckons.h"

class Drip;

// Somebody beside a puddle. As long as what drips there runs off a roof, and into it all the same, they ask for
// something that holds it.
class WantsPail : public Beckons {
 public:
  Ref<Drip> drip;
  SETTINGS(Beckons, drip)

 protected:
  bool IsDue() const override;
};
