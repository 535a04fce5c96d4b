#include "game/levels/keepsakes/CollarKey.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(CollarKey)

void CollarKey::Enabled() {
  SwitchedObject::Enabled();
  for (SceneObject* replaced : replaces)
    if (replaced) replaced->SetActive(false);
}

void CollarKey::Turn() {
  SetInteractable(false);
  object().Get<Animator>()->SetTrigger("Turn");
}
