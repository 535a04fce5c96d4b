#pragma once
#include "game/audio/QueueMusic.h"

// Lets an animation put another tune in place of what plays.
class AnimTriggerMusic : public Component {
 public:
  Ref<QueueMusic> queueMusic;
  Asset<AudioClip> triggerMusicClip;  // is put into that request
  SETTINGS(Component, queueMusic, triggerMusicClip)
  OPERATIONS(Component, TriggerMusic)

  void TriggerMusic();
};
