#include "game/levels/dewy_web/Fly_DragObject.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(Fly_DragObject)

void Fly_DragObject::Created() {
  DragObject::Created();
  if (!AudioSource || !objectSFX || objectSFX->dragSounds.empty()) return;
  AudioSource->clip = Extensions::RandomElement(TheWhim, objectSFX->dragSounds);
  AudioSource->Play();
}

void Fly_DragObject::Init(const Web::Fly& fly, bool isSpecial) {
  MoveSpeed = fly.speed;
  auto& body = object().Need<SpriteRenderer>();
  if (fly.body) body.sprite = fly.body;
  body.color = fly.color;
  if (Glow) Glow->SetActive(isSpecial);
  if (Binding) Binding->SetActive(false);
  object().SetActive(false);
}

void Fly_DragObject::SetActive(bool active) {
  object().SetActive(active);
  if (active) SetAnimState(AnimState::Flying, 1);
}

void Fly_DragObject::SetAnimState(AnimState state, float speed) {
  Animator->speed = speed;
  if (state == m_animState) return;
  m_animState = state;
  if (Binding) Binding->SetActive(state == AnimState::Stuck);
  constexpr const char* triggers[] = {"", "Wriggle", "Fly", "Eaten"};
  Animator->SetTrigger(triggers[static_cast<int>(state)]);
  Animator->Advance(0);
}

// It was caught by a wing, maybe.
void Fly_DragObject::OnHeld() { offsetPos = Approach(offsetPos, pickupOffset, TheClock.frame); }

void Fly_DragObject::LateUpdate() {
  DragObject::LateUpdate();
  if (AudioSource) AudioSource->volume = Lerp(AudioSource->volume, IsFlying(), Clamp01(MoveSpeed * TheClock.frame));
}
