#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

// Goes to and fro for as long as it is enabled, also while the game is paused.
class TranslatePingPong : public Component {
 public:
  Vec3 translationDelta;     // from where it is at first to the far end
  float translateSpeed = 1;  // seconds for each way
  Ease translateEase = Ease::InOutCubic;
  SETTINGS(Component, translationDelta, translateSpeed, translateEase)

 protected:
  void Created() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void TranslateObject();
  void Arrived();

  TweenId m_translateTween = 0;
  Vec3 m_initialPos;
  int m_translateBias = 1;  // 1 on its way out, -1 on its way back
};
