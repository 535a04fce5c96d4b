#pragma once
#include "game/answers/Reason.h"

// The door of a compartment: left open though all is in order, it falls shut; it rattles while all stands outside.
class WantsToBeMoved : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
  void Show() override;
};
