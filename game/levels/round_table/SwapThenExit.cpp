#include "game/levels/round_table/SwapThenExit.h"

#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(SwapThenExit)

void SwapThenExit::RunExit(RadialObject& leaving) {
  auto swap = [this, ring = Ref(&leaving)] {
    for (SceneObject* thing : hidden)
      if (thing) thing->SetActive(false);
    for (SceneObject* thing : shown)
      if (thing) thing->SetActive(true);
    if (ring && exitStrategy) exitStrategy->RunExit(*ring);
  };
  leaving.manager->QueuePause(pause);
  leaving.manager->QueueExit({this, swap});
}
