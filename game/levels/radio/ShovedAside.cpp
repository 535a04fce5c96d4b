#include "game/levels/radio/ShovedAside.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(ShovedAside)

float ShovedAside::SinceShoved() const { return static_cast<float>(TheClock.now - m_lastShove); }

void ShovedAside::LateUpdate() {
  constexpr float kSparks = 0.25f;
  const Vec2 hangs = (tip->Position() - object().Position()).xy(), it = by->Position().xy();
  const float overlap = it.x + distance - tip->Position().x;
  const bool isShoved = overlap > 0;
  if (isShoved) object().SetRotation(object().Rotation() + std::asin(Clamp(overlap / Length(hangs), 0, 1)) * 180 / kPi);
  if (isShoved && !m_isShoved) {
    m_lastShove = TheClock.now;
    spark->SetPosition(Vec3(it + Vec2{distance * 0.7f, 0}, 0));
    SoundFX::Play(sounds);
  }
  m_isShoved = isShoved;
  spark->SetActive(SinceShoved() < kSparks);
}
