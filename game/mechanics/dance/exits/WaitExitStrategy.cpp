/*
 * Holds back the queues of the ring and its children, then runs the next exit at once: what that
 * queues waits, what it starts directly does not.
 */
#include "game/mechanics/dance/exits/WaitExitStrategy.h"

#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(WaitExitStrategy)

void WaitExitStrategy::RunExit(RadialObject& ring) {
  ring.manager->SetGlobalDelay(delay);
  for (RadialChild* child : ring.radialObjects)
    if (child && child->animator) child->animator->SetGlobalDelay(delay);
  if (exitStrategy) exitStrategy->RunExit(ring);
}
