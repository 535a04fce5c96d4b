/*
 * Passes a click on to an attribute as a step or a fixed index, then animates the button. Without
 * an attribute neither happens.
 */
#include "game/mechanics/switches/IndexIncrementTrigger.h"

#include "engine/animation/Animator.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(IndexIncrementTrigger)

void IndexIncrementTrigger::OnTriggerClicked() {
  ClickTrigger::OnTriggerClicked();
  if (!IndexedAttribute) return;
  switch (incrementType) {
    case IncrementType::Next: IndexedAttribute->Next(); break;
    case IncrementType::Previous: IndexedAttribute->Prev(); break;
    case IncrementType::CustomInt: IndexedAttribute->SetIndex(customIndex); break;
  }
  // A locked attribute has refused the step by now, so the lock can still be read afterwards to
  // choose the animation.
  const bool showsLock = playLockedAnimation && IndexedAttribute && IndexedAttribute->LockIndex;
  if (OptionalButtonAnimator) OptionalButtonAnimator->SetTrigger(showsLock ? buttonLockedKey : buttonPressKey);
}
