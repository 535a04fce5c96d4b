/*
 * Leaves by a single AdjustRadius to exitRadius, 100 units unless set otherwise.
 */
#include "game/mechanics/dance/exits/DefaultMoveAwayExitStrategy.h"

#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(DefaultMoveAwayExitStrategy)

void DefaultMoveAwayExitStrategy::RunExit(RadialObject& ring) {
  ring.AdjustRadius(exitRadius, exitAnimSetting, stagger);
}
