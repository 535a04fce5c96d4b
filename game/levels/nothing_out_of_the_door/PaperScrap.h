#pragma once
#include "engine/core/Tweens.h"

class ClickTrigger;

// A scrap of red paper. It slides on for a moment after it was pushed, slips away from under the bare hand, and flies
// when the wind takes it.
class PaperScrap : public Component {
 public:
  SETTINGS(Component)

  void Push(Vec2 to);  // in one step
  void Stop() { m_speed = {}; }
  void Fly(Vec2 to, float seconds);
  bool IsFlying() const { return TheTweens.IsRunning(m_flight); }
  float Before() const { return m_before; }  // a broom, where it lies in the heap

 protected:
  void Created() override;
  void Enabled() override;
  void PhysicsStep() override;

 private:
  void Touched(ClickTrigger&);

  Vec2 m_speed;  // units a step
  float m_before = 0;
  TweenId m_flight = 0;
};
