#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"

// After some steps some things are exchanged for others, such as loose apples for a laden hedgehog. Then
// another exit begins.
class SwapThenExit : public ExitStrategy {
 public:
  std::vector<Ref<SceneObject>> hidden, shown;
  int pause = 0;  // steps before
  Ref<ExitStrategy> exitStrategy;
  SETTINGS(ExitStrategy, hidden, shown, pause, exitStrategy)

  void RunExit(RadialObject& ring) override;
};
