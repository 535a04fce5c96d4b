#include "game/levels/geranium/SleepingButterfly.h"

#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(SleepingButterfly)

void SleepingButterfly::Enabled() {
  PluckObject::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectPlucked>(this, &SleepingButterfly::Woken);
}

void SleepingButterfly::Woken() {
  if (::Animator* animator = Animator()) animator->SetTrigger("Awake");
}

void SleepingButterfly::Respawn() {
  const Vec3 from = renderer->object().Position();
  PluckObject::Respawn();
  SceneObject& picture = renderer->object();
  const Vec3 home = picture.LocalPosition();
  picture.SetPosition(from);
  SetInteractable(false);
  auto settle = [this] { SetInteractable(true); };
  TheTweens.MoveLocal(picture, home, flight, {.ease = Ease::InOutSine, .onComplete = {this, settle}});
}
