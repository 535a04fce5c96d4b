#include "game/levels/umbrellas/Drip.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Physics.h"
#include "game/audio/SoundFX.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Drip)

void Drip::Started() { splash->SetActive(false); }

void Drip::Update() {
  constexpr float gravity = 9, splashSeconds = 0.3f;
  m_time += TheClock.frame;
  if (m_time > splashSeconds && !m_isFalling) splash->SetActive(false);
  if (m_time > interval) m_time = 0, m_isFalling = true;
  if (!m_isFalling) return;
  const float depth = gravity * m_time * m_time / 2;
  drop->SetActive(true);
  drop->SetLocalPosition({0, -depth, 0});
  const std::vector<Collider*> there = Physics::Get().CollidersAt(drop->Position().xy());
  const bool isSheltered = std::ranges::any_of(
      there, [](const Collider* collider) { return collider->object().GetInParents<DragObject>() != nullptr; });
  if (isSheltered || depth >= wayDown) Land(std::min(depth, wayDown), isSheltered);
}

void Drip::Land(float depth, bool isSheltered) {
  constexpr float volume = 0.35f;
  m_isFalling = false;
  m_time = 0;
  drop->SetActive(false);
  splash->SetActive(true);
  splash->SetLocalPosition({0, -depth, 0});
  SoundFX::Play(isSheltered ? sheltered : sounds, volume);
  if (onto && !isSheltered) onto->SetTrigger("Hit");
}
