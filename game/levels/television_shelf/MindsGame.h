#pragma once
#include "game/answers/Reason.h"

class GameboyMiniGame;

// Minds that a console's game goes on.
class MindsGame : public Reason {
 public:
  Ref<GameboyMiniGame> console;
  SETTINGS(Reason, console)

  bool Holds() const override;
};
