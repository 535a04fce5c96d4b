#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

// Grows and shrinks, once or again and again: what breathes, glows or wants to be noticed. Also while the game is
// paused.
class ScalePulse : public Component {
 public:
  Vec2 scaleMagnitude{1, 1};  // the least and the most that it grows to, as a factor
  float pulseSpeed = 1;       // seconds out, and as many back
  Vec2 pulseDelayRange;       // the shortest and the longest pause before it grows
  Ease scaleEase = Ease::Linear;
  bool loopPulse = false;
  SETTINGS(Component, scaleMagnitude, pulseSpeed, pulseDelayRange, scaleEase, loopPulse)

 protected:
  void Created() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void PulseScale();
  void Pulsed();

  TweenId m_pulseTween = 0;
  Vec3 m_initialScale, m_baseScale;
  int m_scaleBias = 1;  // 1 before it grows, -1 before it goes back
};
