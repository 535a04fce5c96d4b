#pragma once
#include "game/behaviours/motion/Beckons.h"

class RotateOnClickRadialChild;

// Minds plates that all lie the wrong way round, or all the same way, as tidy as that may look: none has its half of a
// blossom beside the other half.
class WantsMatch : public Beckons {
 public:
  std::vector<Ref<RotateOnClickRadialChild>> plates;
  SETTINGS(Beckons, plates)

 protected:
  bool IsDue() const override;

 private:
  bool AllPointTheSameWay() const;
};
