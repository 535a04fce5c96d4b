#include "game/levels/geranium/SleepsAsLeaf.h"

#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(SleepsAsLeaf)

void SleepsAsLeaf::Enabled() {
  PluckObject::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectPlucked>(this, &SleepsAsLeaf::Woken);
}

void SleepsAsLeaf::Woken() {
  if (::Animator* animator = Animator()) animator->SetTrigger("Awake");
  TheTweens.TurnLocalTo(renderer->object(), 0, 0.2f);  // it was bent towards the hand
}

void SleepsAsLeaf::Respawn() {
  const Vec3 from = renderer->object().Position();
  PluckObject::Respawn();
  if (flight == 0) return;
  SceneObject& picture = renderer->object();
  const Vec3 home = picture.LocalPosition();
  picture.SetPosition(from);
  SetInteractable(false);
  auto settle = [this] { SetInteractable(true); };
  TheTweens.MoveLocal(picture, home, flight, {.ease = Ease::InOutSine, .onComplete = {this, settle}});
}

void SleepsAsLeaf::OnLateDrop() {
  PluckObject::OnLateDrop();
  if (!visitor || !plucked) return;
  const Vec3 place = visitor->LocalPosition();
  visitor->SetLocalPosition({std::copysign(place.x, -object().Position().x), place.y, place.z});
}
