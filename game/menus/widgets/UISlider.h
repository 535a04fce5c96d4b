#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Label;
class Slider;

// Beside a Slider: how far it is pushed, in per cent, its sounds, and its steps for those who play without a pointer.
class UISlider : public Component {
 public:
  Ref<Label> valueLabel;  // its text says where the number goes, as {0}
  Asset<AudioClip> sliderGrabSFX, sliderDragSFX;
  SETTINGS(Component, valueLabel, sliderGrabSFX, sliderDragSFX)

  void Step(int by);  // by tenths

 protected:
  void Created() override;
  void Update() override;

 private:
  Slider* Control() const;

  std::string m_rawValueLabel;
  bool m_isGrabbed = false;
};
