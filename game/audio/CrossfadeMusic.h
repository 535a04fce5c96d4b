#pragma once
#include "engine/audio/AudioSource.h"

class QueueMusic;

// The two sources that music comes from: the active one glides to its volume while the other one fades out.
class CrossfadeMusic : public Component {
 public:
  float fadeSpeed = 1;  // change of volume in each frame, in lengths of a physics step
  SETTINGS(Component, fadeSpeed)

  float targetVolume = 1;  // of the active source
  Ref<AudioSource> musicSourceA, musicSourceB;
  bool activeIsA = true;
  Asset<AudioClip> targetAudioClip;  // for the source that becomes active next

  AudioSource* ActiveAudioSource() const { return activeIsA ? musicSourceA : musicSourceB; }
  AudioSource* FadingAudioSource() const { return activeIsA ? musicSourceB : musicSourceA; }
  std::vector<AudioSource*> GetMusicSources() const { return {musicSourceA, musicSourceB}; }

  void Crossfade(const QueueMusic& musicQueue);
  void Swap();
  void Silence() { targetAudioClip = nullptr; }  // from the next swap on

 protected:
  void Created() override;
  void Update() override;

 private:
  AudioSource* MakeSource(const char* name);
  static void Lerp(AudioSource& source, float targetVolume, float speed);
};
