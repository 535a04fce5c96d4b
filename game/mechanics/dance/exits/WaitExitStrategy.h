#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"

// The finished picture stands for a while, in whole steps, before another exit begins.
class WaitExitStrategy : public ExitStrategy {
 public:
  Ref<ExitStrategy> exitStrategy;
  float delay = 1;  // seconds
  SETTINGS(ExitStrategy, exitStrategy, delay)

  void RunExit(RadialObject& ring) override;
};
