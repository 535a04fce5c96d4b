#pragma once
#include "game/answers/Reason.h"

class GameboyMiniGame;

// Minds that the game of a console that was put away goes on, once its own peeping was in vain.
class MindsGame : public Reason {
 public:
  Ref<GameboyMiniGame> console;
  SETTINGS(Reason, console)

  bool Holds() const override;
};
