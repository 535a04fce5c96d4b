#pragma once
#include "game/answers/Reason.h"

class Drip;

// Somebody beside a puddle. As long as what drips there runs off a roof, and into it all the same, they ask for
// something that holds it.
class WantsPail : public Reason {
 public:
  Ref<Drip> drip;
  SETTINGS(Reason, drip)

  bool Holds() const override;
};
