#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Vector.h"

class AudioClip;
class Image;
class Sprite;

// One of two pictures: off or on. It can grow to change from one to the other, and shrinks back as it shows the new
// one.
class ToggleableImage : public Component {
 public:
  bool isOn = false;
  Ref<Image> offImage;                    // on a child of its own, as is the other one; either may be empty
  std::vector<Asset<Sprite>> offSprites;  // of which it shows one
  Color offColor;
  std::vector<Asset<AudioClip>> offSFX;
  float offGrowScale = 1, offGrowSpeed = 0;  // it grows to that size in so many seconds before it is off
  Ease offGrowEase = Ease::Linear;
  Ref<Image> onImage;
  std::vector<Asset<Sprite>> onSprites;
  Color onColor;
  std::vector<Asset<AudioClip>> onSFX;
  float onGrowScale = 1, onGrowSpeed = 0;
  Ease onGrowEase = Ease::Linear;
  SETTINGS(Component, isOn, offImage, offSprites, offColor, offSFX, offGrowScale, offGrowSpeed, offGrowEase, onImage,
           onSprites, onColor, onSFX, onGrowScale, onGrowSpeed, onGrowEase)

  float AnimTime() const { return onGrowSpeed; }
  void Toggle() { SetState(!isOn); }
  void Toggle(bool state, bool animated, Callback<> onSetState = {}, bool doSFX = false);
  void SetState(bool state, const Callback<>& onSetState = {}, bool doSFX = false);
  void SetAppearance();
  void DoToggleScale(bool state, Callback<> onSetState, bool doSFX);  // not while it grows or shrinks already

 protected:
  void Started() override;

 private:
  TweenId toggleScaleTween = 0;
};
