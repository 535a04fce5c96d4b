#pragma once
#include "game/levels/dance/exits/ExitStrategy.h"

// With one of the next steps some things are exchanged for others, such as loose apples for a laden hedgehog. Then
// another exit begins.
class SwapThenExit : public ExitStrategy {
 public:
  std::vector<Ref<SceneObject>> hidden, shown;
  Ref<ExitStrategy> exitStrategy;
  SETTINGS(ExitStrategy, hidden, shown, exitStrategy)

  void RunExit(RadialObject& ring) override;
};
