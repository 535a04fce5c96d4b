#include "game/levels/radio/SwingsInTime.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(SwingsInTime)

void SwingsInTime::Started() { m_rest = object().LocalRotation(); }

void SwingsInTime::Update() {
  const double beats = beat > 0 ? TheClock.now / beat : 0;
  m_angle = Approach(m_angle, degrees * static_cast<float>(std::sin(kPi * beats)), TheClock.frame);
  object().SetLocalRotation(m_rest + m_angle);
  if (std::exchange(m_beats, static_cast<int>(beats)) == m_beats) return;
  constexpr float kSecond = 6;
  if (hand) hand->SetLocalRotation(hand->LocalRotation() - kSecond);
  SoundFX::Play(ticks);
}
