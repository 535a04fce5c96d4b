#pragma once
#include "game/answers/Reason.h"

// For an hourglass that asks to be turned over: it is time.
class AsksToBeTurned : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
};
