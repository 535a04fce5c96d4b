#pragma once
#include "game/answers/Reason.h"

class GameboyMiniGame;

// Minds that a console's game goes on; or, once it is over, that the console isn't put away.
class MindsGame : public Reason {
 public:
  Ref<GameboyMiniGame> console;
  bool isOver = false;
  SETTINGS(Reason, console, isOver)

  bool Holds() const override;
};
