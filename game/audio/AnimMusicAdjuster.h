#pragma once
#include "engine/core/Component.h"

// Lets an animation turn the music up and down.
class AnimMusicAdjuster : public Component {
 public:
  float adjustmentSpeed = 1;  // seconds
  SETTINGS(Component, adjustmentSpeed)
  OPERATIONS(Component, AdjustMusicVolume)

  void AdjustMusicVolume(float volume);  // 0 also ends the song
};
