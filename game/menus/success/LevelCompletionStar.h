#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

// A star of the row that shows after a level, one for each of its solutions. It springs up, bursts out of its paper if
// its solution was found just now, and falls away. Beside it are a Toggle, on for a solution that has been found, and
// an Animator that knows "Burst" and "Fall".
class LevelCompletionStar : public Component {
 public:
  float starScaleSpeed = 1;  // seconds in which it springs up
  float starOvershoot = 1;
  float starStays = 0;      // seconds that it hangs there
  float starFallSpeed = 1;  // seconds from then on until it is out of view
  SETTINGS(Component, starScaleSpeed, starOvershoot, starStays, starFallSpeed)

  bool IsLit() const;
  void SetLit(bool lit);
  void Trigger(bool doBurst, float delay);
  void Leave(float seconds);  // at once, if it still hangs there

 private:
  void Fall(float seconds);

  TweenId m_appearing = 0, m_hanging = 0, m_falling = 0;
};
