#include "game/levels/pocket_pets/DreamsOf.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(DreamsOf)

void DreamsOf::Update() {
  if (auto* animator = object().Get<Animator>())
    animator->SetBool(state, !whom || std::abs(whom->Position().x - object().Position().x) < reach);
}
