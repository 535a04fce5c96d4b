#pragma once
#include "game/answers/Reason.h"

class RotateOnClickRadialChild;

// Minds plates that all lie the wrong way round, or all the same way, as tidy as that may look: none has its half of a
// blossom beside the other half.
class WantsMatch : public Reason {
 public:
  std::vector<Ref<RotateOnClickRadialChild>> plates;
  SETTINGS(Reason, plates)

  bool Holds() const override;

 private:
  bool AllPointTheSameWay() const;
};
