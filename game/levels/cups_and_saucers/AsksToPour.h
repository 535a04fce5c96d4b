#pragma once
#include "game/behaviours/motion/Beckons.h"

// A Teapot that rattles its lid once everybody could drink.
class AsksToPour : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
};
