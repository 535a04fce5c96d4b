#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Vector.h"

class AudioClip;

// A picture in the world that feels like a button: it changes colour under the hand, and jumps when it is pressed. What
// a press does is up to a ClickTrigger beside it.
class SpriteButton : public Component {
 public:
  Color hoverColor;
  Asset<AudioClip> hoverSfx, clickSfx;  // may be empty
  bool oneShot = false;                 // answers one press, and keeps its colour
  SETTINGS(Component, hoverColor, hoverSfx, clickSfx, oneShot)

 protected:
  void Started() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  bool IsUnderHand() const;
  void Enter();
  void Leave();
  void Press();

  Color m_originalColor;
  bool m_mouseEntered = false, m_didShoot = false;
  TweenId m_jump = 0;
};
