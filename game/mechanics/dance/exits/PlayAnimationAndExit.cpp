/*
 * Starts everything in one call: the ring's spin, the children's animations, their half turns, and
 * the next exit, which waits for none of them.
 */
#include "game/mechanics/dance/exits/PlayAnimationAndExit.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(PlayAnimationAndExit)

void PlayAnimationAndExit::RunExit(RadialObject& ring) {
  constexpr float kRound = 3;  // seconds
  // Any direction but COUNTERCLOCKWISE counts as clockwise, which is negative degrees.
  const bool isClockwise = ring.currSpinDirection != RadialObject::SpinDirection::COUNTERCLOCKWISE;
  if (spinRadial) TheTweens.TurnBy(ring.object(), isClockwise ? -360 : 360, kRound, {.repeats = true});
  for (RadialChild* child : ring.radialObjects) {
    auto* animator = child ? child->object().Get<Animator>() : nullptr;
    if (animator) animator->SetBool(animKey, true);
    else if (child) LogError("Found radial child \"" + child->object().name + "\" with no animator for exit purposes");
    // Nobody watches the animation's end: animLength has to match it, or the half turn begins too
    // early or late.
    if (animator && spinAtAnimationEnd) TheTweens.TurnBy(child->object(), 180, spinTiming, {.delay = animLength});
  }
  if (coreExitStrategy) coreExitStrategy->RunExit(ring);
}
