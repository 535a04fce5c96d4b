#pragma once
#include "game/behaviours/motion/Beckons.h"

class Teapot;

// A Teapot that rattles its lid once everybody could drink, or what it thinks of then.
class AsksToPour : public Beckons {
 public:
  Ref<Teapot> pot;
  SETTINGS(Beckons, pot)

 protected:
  bool IsDue() const override;
};
