#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/maths/Curve.h"

// Lets the player's controller rumble. Levels go from 0 to 1, times are in seconds.
class Vibration : public Component {
 public:
  static Vibration* Instance();  // null while the scene has none

  float pickupIntensity = 1;
  float pickupDuration = 1;
  float dragIntensity = 1;  // at a drag sound's full volume
  float defaultIntensity = 1;
  float defaultDuration = 0.1f;
  float rumbleIntensity = 1;
  float rumbleDuration = 0.75f;
  int numSamples = 100;  // of a sound, that its rumble follows
  float drive = 2;       // the level at a sound's peak

  SETTINGS(Component, pickupIntensity, pickupDuration, dragIntensity, defaultIntensity, defaultDuration,
           rumbleIntensity, rumbleDuration, numSamples, drive)

  void Pulse(float intensity, float duration);  // 0 is the default of each
  void Pickup() { Pulse(pickupIntensity, pickupDuration); }
  void Drag(float dragVolume) { Pulse(dragIntensity * dragVolume, 0.1f); }
  void Rumble() { Pulse(rumbleIntensity, rumbleDuration); }
  void SetVibration(float motorLevel, float motorDuration);  // of the first two motors

  void SFXVibration(const Asset<AudioClip>& audioClip);         // as strong as the sound is loud, at double speed
  Curve GetVibrationCurveForClip(const AudioClip& clip) const;  // over the samples taken; empty for a silent clip

 private:
  bool MayVibrate() const;
};
