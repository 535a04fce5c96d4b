#include "game/menus/widgets/ExitGameToTitle.h"

#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"

REGISTER_COMPONENT(ExitGameToTitle)

void ExitGameToTitle::BackToTitle() {
  LevelManager& levels = TheLevels();
  if (levels.Active()) levels.LevelComplete(*levels.ActiveLevelInterface, "BackToTitle");
}
