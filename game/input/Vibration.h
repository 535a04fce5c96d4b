#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// Lets the player's controller rumble.
class Vibration : public Component {
 public:
  static Vibration* Instance();  // null while the scene has none

  void Pulse(float intensity, float duration);  // in seconds; 0 is the usual one of each
  void Pickup();
  void Drag(float dragVolume);
  void Rumble();
  void SFXVibration(const Asset<AudioClip>& audioClip);  // as strong as the sound is loud
};
