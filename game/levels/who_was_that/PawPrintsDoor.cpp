#include "game/levels/who_was_that/PawPrintsDoor.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/levels/who_was_that/PawPrintsCatBehaviour.h"

REGISTER_COMPONENT(PawPrintsDoor)
REGISTER_COMPONENT(PawAnimatorEvents)
REGISTER_COMPONENT(PawPrintsCatDoorInterlude)

void PawPrintsDoor::OnDoorClosedAnimEvent() { CatBehaviour->OnDoorClosed(); }
void PawAnimatorEvents::OnAnimationComplete() { CatBehaviour->OnGrabCompleteAnimEvent(); }

void PawPrintsCatDoorInterlude::OnTrigger() {
  ObjectTranslationInterlude::OnTrigger();
  TheTweens.Call(GetTranslationDuration(), {this, &PawPrintsCatDoorInterlude::CloseDoor}, {.on = &object()});
}

void PawPrintsCatDoorInterlude::CloseDoor() {
  DoorAnimator->object().SetActive(true);
  DoorAnimator->SetTrigger("Close");
}
