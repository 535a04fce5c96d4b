#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// Lets an animation play a sound.
class AnimTriggerSound : public Component {
 public:
  std::vector<Asset<AudioClip>> triggerSounds;
  float volume = 1;
  SETTINGS(Component, triggerSounds, volume)
  OPERATIONS(Component, TriggerSound)

  void TriggerSound(Asset<AudioClip> audioClip = nullptr);  // none: one of triggerSounds
};
