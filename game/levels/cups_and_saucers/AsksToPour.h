#pragma once
#include "game/answers/Reason.h"

class Teapot;

// A Teapot that rattles its lid once everybody could drink, or what it thinks of then.
class AsksToPour : public Reason {
 public:
  Ref<Teapot> pot;
  SETTINGS(Reason, pot)

  bool Holds() const override;
};
