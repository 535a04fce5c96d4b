#pragma once
#include "game/answers/Reason.h"

// An hourglass that asks to be turned over when it is time, unless the cat has the computer.
class AsksToBeTurned : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
};
