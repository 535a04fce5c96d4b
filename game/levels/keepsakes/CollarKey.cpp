#include "game/levels/keepsakes/CollarKey.h"

#include "engine/animation/Animator.h"
#include "game/levels/keepsakes/DrawerBossDLC1.h"

REGISTER_COMPONENT(CollarKey)

void CollarKey::Enabled() {
  SwitchedObject::Enabled();
  for (SceneObject* replaced : replaces)
    if (replaced) replaced->SetActive(false);
}

void CollarKey::OnClicked() {
  SetInteractable(false);
  object().Get<Animator>()->SetTrigger("Turn");
}

void CollarKey::OnKeyTurnComplete() {
  if (auto* boss = object().GetInParents<DrawerBossDLC1>()) boss->OnKeyTurnComplete();
}
