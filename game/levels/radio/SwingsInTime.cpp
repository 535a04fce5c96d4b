#include "game/levels/radio/SwingsInTime.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(SwingsInTime)

void SwingsInTime::Started() {
  m_rest = object().LocalRotation();
  m_size = object().LocalScale();
}

void SwingsInTime::Update() {
  const double beats = songBeats ? *songBeats : beat > 0 ? TheClock.now / beat : 0;
  m_angle = held ? *held : Approach(m_angle, degrees * static_cast<float>(std::sin(kPi * beats)), TheClock.frame);
  object().SetLocalRotation(m_rest + m_angle);
  if (grows > 0) {
    constexpr float dying = 5;
    const float since = static_cast<float>(beats - std::floor(beats));
    object().SetLocalScale(m_size * (1 + (beats > 0 ? grows * std::exp(-dying * since) : 0)));
  }
  if (std::exchange(m_beats, static_cast<int>(beats)) == m_beats) return;
  constexpr float kSecond = 6, kHardly = 5;
  if (held || beat == 0 || degrees < kHardly) return;
  if (hand) hand->SetLocalRotation(hand->LocalRotation() - kSecond);
  SoundFX::Play(ticks);
}
