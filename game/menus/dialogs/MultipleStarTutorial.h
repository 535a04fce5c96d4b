#pragma once
#include "game/menus/dialogs/Tutorial.h"

// Tells who solves a level with several solutions for the first time that there is more to find. The level stays until
// then.
class MultipleStarTutorial : public Tutorial {
 public:
  float levelTransitionOutDelay = 0;  // seconds from the answer until the level leaves, where it does so by itself
  SETTINGS(Tutorial, levelTransitionOutDelay)

 protected:
  void Enabled() override;  // (replaces)
  void OnTutorialComplete() override;

 private:
  void LevelSolved(GameEventData& data);
};
