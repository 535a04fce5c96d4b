/*
 * Answers a press with a sound and, if the object has an Animator, with its trigger.
 */
#include "game/menus/widgets/UITouchable.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(UITouchable)

void UITouchable::PointerPressed(Vec2) {
  SoundFX::Play(sounds);
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger("Pressed");
}
