/*
 * Queues the twirl as a step of the ring's manager. Its end calls Leave, which starts the change
 * of radius and the next exit together, if the ring still exists.
 */
#include "game/mechanics/dance/exits/TwistThenExit.h"

#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(TwistThenExit)

void TwistThenExit::RunExit(RadialObject& twisted) {
  auto twist = [this, ring = Ref(&twisted)] {
    if (ring) ring->Turn(rotationAmount, twistTweenDescription, {this, [this, ring] { Leave(ring); }});
  };
  twisted.manager->QueueExit({this, twist});
}

void TwistThenExit::Leave(Ref<RadialObject> ring) {
  if (!ring) return;
  ring->AdjustRadius(radiusChange, twistTweenDescription);
  if (exitStrategy) exitStrategy->RunExit(*ring);
}
