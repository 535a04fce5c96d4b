#include "game/levels/television_shelf/MindsGame.h"

#include "game/levels/television_shelf/GameboyMiniGame.h"

REGISTER_COMPONENT(MindsGame)

bool MindsGame::Holds() const { return console->isMisfit && Hand().IsLong(); }
