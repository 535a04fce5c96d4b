#include "game/levels/dance/exits/DefaultMoveAwayExitStrategy.h"

#include "game/levels/dance/rings/RadialObject.h"

REGISTER_COMPONENT(DefaultMoveAwayExitStrategy)

void DefaultMoveAwayExitStrategy::RunExit(RadialObject& ring) {
  ring.AdjustRadius(exitRadius, exitAnimSetting, stagger);
}
