/*
 * Puts jigCount wiggles into each child's own queue and runs the next exit at once; what that
 * queues on the same children follows the wiggles.
 */
#include "game/mechanics/dance/exits/DanceThenMoveAwayExitStrategy.h"

#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(DanceThenMoveAwayExitStrategy)

void DanceThenMoveAwayExitStrategy::RunExit(RadialObject& ring) {
  for (RadialChild* child : ring.radialObjects)
    if (child && child->animator) child->animator->QueueWiggle(jigCount);
  if (moveAwayExitStrategy) moveAwayExitStrategy->RunExit(ring);
}
