/*
 * Turns the answers of a clicker into triggers, and feeds its beat and count to the animator each
 * frame.
 */
#include "game/mechanics/dance/clicker/AnimationClickResponse.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/dance/clicker/RhythmicClicker.h"

REGISTER_COMPONENT(AnimationClickResponse)

void AnimationClickResponse::Play(const std::string& key) {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(key);
}

void AnimationClickResponse::Update() {
  auto* animator = object().Get<Animator>();
  // While the clicker can't be used, both parameters keep their last values.
  if (animator && objectToListenTo && objectToListenTo->Interactable()) {
    animator->SetFloat("Beat", objectToListenTo->PartOfBeat());
    animator->SetInteger("Count", objectToListenTo->currentClickCount);
  }
  const auto* picture = object().Get<SpriteRenderer>();
  // The whole object goes, not just its picture, and this needs no animator.
  if (picture && picture->color.a <= 0) DestroyAtFrameEnd(&object());
}
