#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"
#include "game/mechanics/dance/rings/TweenDescription.h"

// All go straight outwards, until they are out of sight.
class DefaultMoveAwayExitStrategy : public ExitStrategy {
 public:
  TweenDescription exitAnimSetting{.time = 2, .type = Ease::InCubic};
  float exitRadius = 100;
  float stagger = 0;  // seconds between the rings of a dance
  SETTINGS(ExitStrategy, exitAnimSetting, exitRadius, stagger)

  void RunExit(RadialObject& ring) override;
};
