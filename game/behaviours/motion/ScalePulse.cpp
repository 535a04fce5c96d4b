#include "game/behaviours/motion/ScalePulse.h"

#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(ScalePulse)

void ScalePulse::Created() {
  m_initialScale = object().LocalScale();
  m_baseScale = m_initialScale == Vec3() ? Vec3(1, 1, 1) : m_initialScale;
}

void ScalePulse::Enabled() { PulseScale(); }

void ScalePulse::Disabled() {
  TheTweens.Cancel(m_pulseTween);
  object().SetLocalScale(m_initialScale);
}

void ScalePulse::PulseScale() {
  Vec3 target = m_initialScale;
  float delay = 0;
  if (m_scaleBias > 0) {
    target = m_baseScale * Extensions::RandomRange(TheWhim, scaleMagnitude);
    delay = Extensions::RandomRange(TheWhim, pulseDelayRange);
  }
  m_pulseTween =
      TheTweens.Scale(object(), target, pulseSpeed,
                      {.ease = scaleEase, .delay = delay, .realTime = true, .onComplete = {this, &ScalePulse::Pulsed}});
}

void ScalePulse::Pulsed() {
  m_scaleBias = -m_scaleBias;
  if (loopPulse) PulseScale();
}
