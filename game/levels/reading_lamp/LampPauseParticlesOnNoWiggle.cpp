#include "game/levels/reading_lamp/LampPauseParticlesOnNoWiggle.h"

#include "engine/animation/Animator.h"
#include "game/flow/SaveSystem.h"

REGISTER_COMPONENT(LampPauseParticlesOnNoWiggle)

void LampPauseParticlesOnNoWiggle::Update() {
  if (particleAnimator && SaveSystem::data)
    particleAnimator->speed = SaveSystem::data->playerPrefs.wiggleEffect ? 1 : 0;
}
