#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"
#include "game/mechanics/dance/rings/TweenDescription.h"

// All disappear, come up in the middle once more, and only then leave.
class EnterFlourishOnExit : public ExitStrategy {
 public:
  Ref<ExitStrategy> SecondaryExitStrategy;
  float EntranceRadius = 3;  // that they go on to
  TweenDescription EntranceTween;
  SETTINGS(ExitStrategy, SecondaryExitStrategy, EntranceRadius, EntranceTween)

  void RunExit(RadialObject& ring) override;
};
