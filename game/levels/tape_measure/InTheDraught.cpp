#include "game/levels/tape_measure/InTheDraught.h"

#include "engine/animation/Animator.h"
#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(InTheDraught)

void InTheDraught::Update() {
  constexpr float nearly = 0.01f;
  if (auto* animator = object().Get<Animator>())
    animator->SetBool("Calm", screen && screen->distanceAsPercentage() > calmFrom - nearly);
}
