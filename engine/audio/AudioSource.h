#pragma once
#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioGroup.h"
#include "engine/audio/Voice.h"
#include "engine/core/Component.h"

// Plays one sound at a time. It falls silent when it is switched off.
class AudioSource : public Component {
 public:
  Asset<AudioClip> clip;  // setting another one ends what plays
  float volume = 1;       // 0 to 1
  bool loop = false;
  bool mute = false;                // it plays on unheard
  int priority = 128;               // 0 is the most important: when too many sound, the others fall silent first
  AudioGroupName group = "Master";  // of the mixer
  bool playOnAwake = false;         // whenever it is switched on

  SETTINGS(Component, clip, volume, loop, mute, priority, group, playOnAwake)
  OPERATIONS(Component, Play, Stop)

  void Play();  // anew when it plays already
  void Stop();
  bool IsPlaying() const;  // also while the mixer is paused

  // The place in the clip, in seconds. Set before Play, it is where that begins.
  float Time() const;
  void SetTime(float seconds);
  float Speed() const;  // as its group has it

  // Called on the audio thread with all that it plays, before its volume counts; it may change the samples. It must
  // not use this or other sources. Setting another one, or none, waits until a running call has ended.
  void SetSampleCallback(SampleCallback callback);

 protected:
  void Enabled() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void PassSettingsOn();
  void EndVoice();

  std::unique_ptr<Voice> m_voice;  // what was last played
  SampleCallback m_onSamples;
  float m_start = 0;
};
