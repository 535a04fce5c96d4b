#pragma once
#include "game/answers/Reason.h"

// Beside the Answers of boots: they stamp, and call their own washing, once all that they mind hangs somewhere and some
// of it, not their own, above them.
class BelowOthers : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
};
