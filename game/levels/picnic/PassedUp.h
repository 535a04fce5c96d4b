#pragma once
#include "game/answers/Reason.h"

// A lid of TupperwareLids that asks to be taken as long as some of the others lie on the pile: one more.
class PassedUp : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
};
