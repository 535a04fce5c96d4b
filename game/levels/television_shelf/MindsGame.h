#pragma once
#include "game/behaviours/motion/Beckons.h"

class GameboyMiniGame;

// Minds that a console's game goes on; or, once it is over, that the console isn't put away.
class MindsGame : public Beckons {
 public:
  Ref<GameboyMiniGame> console;
  bool isOver = false;
  SETTINGS(Beckons, console, isOver)

 protected:
  bool IsDue() const override;  // (extends)
};
