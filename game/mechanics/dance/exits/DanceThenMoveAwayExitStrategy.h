#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"

// Everybody wiggles for some steps, and leaves.
class DanceThenMoveAwayExitStrategy : public ExitStrategy {
 public:
  Ref<ExitStrategy> moveAwayExitStrategy;
  int jigCount = 3;
  SETTINGS(ExitStrategy, moveAwayExitStrategy, jigCount)

  void RunExit(RadialObject& ring) override;
};
