#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"

// Each child plays an animation of its own, while the ring may go on spinning as the hand has left it.
class PlayAnimationAndExit : public ExitStrategy {
 public:
  std::string animKey = "Exit";     // a switch of the children's animators
  bool spinRadial = false;          // round after round
  bool spinAtAnimationEnd = false;  // each child turns round
  float animLength = 1;             // seconds until then
  float spinTiming = 1;             // and of that
  Ref<ExitStrategy> coreExitStrategy;
  SETTINGS(ExitStrategy, animKey, spinRadial, spinAtAnimationEnd, animLength, spinTiming, coreExitStrategy)

  void RunExit(RadialObject& ring) override;
};
