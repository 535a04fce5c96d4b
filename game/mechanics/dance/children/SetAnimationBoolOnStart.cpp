/*
 * Passes the placed state of a ring child to its animator once, at the start; later changes are
 * not followed from here.
 */
#include "game/mechanics/dance/children/SetAnimationBoolOnStart.h"

#include "engine/animation/Animator.h"
#include "game/mechanics/dance/rings/RadialChild.h"

REGISTER_COMPONENT(SetAnimationBoolOnStart)

void SetAnimationBoolOnStart::Started() {
  auto* child = object().Get<RadialChild>();
  auto* animator = object().Get<Animator>();
  if (child && animator) animator->SetBool(IsPlacedKey, child->Placed());
}
