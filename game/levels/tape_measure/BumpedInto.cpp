#include "game/levels/tape_measure/BumpedInto.h"

#include "engine/animation/Animator.h"
#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(BumpedInto)

void BumpedInto::Update() {
  if (!by) return;
  constexpr float gap = 0.005f;
  const bool isTouched =
      by->maximumAllowablePercent < 1 && by->distanceAsPercentage() > by->maximumAllowablePercent - gap;
  const bool isBumped = isTouched && !m_isTouched && by->isBeingHeld;
  m_isTouched = isTouched;
  if (auto* animator = object().Get<Animator>(); animator && isBumped) animator->SetTrigger("Bumped");
}
