#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// Plays the sounds of an animation, whose events are "TriggerSound". An animator adds it by itself: content names it
// only for its settings.
class AnimTriggerSound : public Component {
 public:
  std::vector<Asset<AudioClip>> triggerSounds;
  float volume = 1;
  SETTINGS(Component, triggerSounds, volume)
  OPERATIONS(Component, TriggerSound)

  void TriggerSound(Asset<AudioClip> audioClip = nullptr);  // none: one of triggerSounds
};
