#pragma once
#include "game/answers/Reason.h"

// Beside the Answers of boots: they stamp, and call their own washing, once all that they mind hangs somewhere and some
// of it, not their own, above them, unless all is in order. One pair at a time, or nobody sees whom it calls.
class BelowOthers : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
  bool IsBothered() const;
};
