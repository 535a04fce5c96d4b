#pragma once
#include "game/answers/Reason.h"

// The door of a compartment that rattles: left open though all is in order, or shut though all stands outside.
class WantsToBeMoved : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
  void Show() override;
};
