#include "game/levels/tape_measure/InTheDraught.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/levels/tape_measure/Paperweight.h"
#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(InTheDraught)

void InTheDraught::Update() {
  constexpr float nearly = 0.01f;
  const bool isScreened = screen && screen->distanceAsPercentage() > calmFrom - nearly;
  const bool isHeld = weight && weight->Holds(object().Position().xy());
  if (auto* animator = object().Get<Animator>()) animator->SetBool("Calm", isScreened || isHeld);
}
