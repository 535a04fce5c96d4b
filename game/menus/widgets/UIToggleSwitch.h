/*
 * Declares a component that keeps no state, since the Toggle's change event brings the new value.
 */
#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// Beside a Toggle: its sounds.
class UIToggleSwitch : public Component {
 public:
  Asset<AudioClip> toggleOnSFX, toggleOffSFX;
  SETTINGS(Component, toggleOnSFX, toggleOffSFX)

 protected:
  void Created() override;
};
