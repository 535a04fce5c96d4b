/*
 * Queues one step on the ring's manager that sets the ring up anew, sends it to EntranceRadius,
 * and starts the secondary exit in the same call.
 */
#include "game/mechanics/dance/exits/EnterFlourishOnExit.h"

#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(EnterFlourishOnExit)

void EnterFlourishOnExit::RunExit(RadialObject& again) {
  auto enter = [this, ring = Ref(&again)] {
    if (!ring) return;
    ring->entranceTiming = 0;
    ring->Init();
    ring->AdjustRadius(EntranceRadius, EntranceTween);
    if (SecondaryExitStrategy) SecondaryExitStrategy->RunExit(*ring);
  };
  again.manager->QueueExit({this, enter});
}
