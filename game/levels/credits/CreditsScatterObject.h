#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Ease.h"
#include "engine/core/Tweens.h"
#include "game/objects/LevelObject.h"

// Lies very straight, until a paw taps it or, pressed, goes over it: then it flies off, spinning. While a paw is over
// it, the bool "Hovered" of its Animator is set, if it has one.
class CreditsScatterObject : public LevelObject {
 public:
  float swipeDelayTime = 1;  // seconds before it can be swiped again
  Ease ScatterTween = Ease::OutQuad;
  Vec2 ScatterTimeRange{0.5f, 1.5f};  // seconds
  Vec2 ScatterDistRange{2, 4};        // units
  Vec2 ScatterAngleRange{0, 360};     // degrees, in which it flies
  Vec2 ScatterSpinCountRange{-1, 1};  // full turns
  std::vector<Asset<AudioClip>> ScatterSfx;
  bool driftsBack = false;  // to where it lay at first, so that it stays on nothing
  SETTINGS(LevelObject, swipeDelayTime, ScatterTween, ScatterTimeRange, ScatterDistRange, ScatterAngleRange,
           ScatterSpinCountRange, ScatterSfx, driftsBack)

  bool IsScattering() const { return TheTweens.IsRunning(m_scatterTweenID); }
  void Scatter();

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void Clicked();

  Vec3 m_home;
  bool m_isHovered = false;
  bool m_wasSwiped = false;  // a moment ago
  TweenId m_scatterTweenID = 0;
};
