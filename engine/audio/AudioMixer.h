#pragma once
#include <atomic>
#include <cstdint>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "engine/audio/AudioGroup.h"
#include "engine/audio/Voice.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Single.h"

// Mixes what all sources play and gives it to the sound device. Without a device, or when a test asks for none, each
// frame of the world mixes its own share, so that the clock runs on.
class AudioMixer : public Single<AudioMixer> {
 public:
  static constexpr int kSampleRate = 48000;
  static constexpr int kMostHeard = 64;  // of more sounds than these the least important ones are silent

  enum class Output { Device, None };
  explicit AudioMixer(Output output = Output::Device);
  ~AudioMixer();

  // The clock of all sound: the samples mixed so far, in seconds. Any thread may ask.
  double Time() const { return static_cast<double>(m_mixed) / kSampleRate; }

  // Silences everything and stops the clock. All that plays still counts as playing, and goes on where it was.
  void SetPaused(bool paused);
  bool IsPaused() const { return m_isPaused; }

  // While the answer lives nothing is mixed: what is started meanwhile sounds together, at the Time() of now.
  [[nodiscard]] std::unique_lock<std::recursive_mutex> Hold() { return std::unique_lock(m_mixing); }

  // The groups are a tree of objects with an AudioGroup each. Without them a sound is as loud as its source says.
  void SetGroups(SceneObject* groups) { m_groups = groups; }
  AudioGroup* FindGroup(const std::string& name) const;  // the first of that name; null when there is none
  GroupSound SoundOf(const std::string& group);          // an unknown one changes nothing, and is logged

  // What the last frame has mixed, left and right in turn. Only without a device.
  const std::vector<float>& Heard() const { return m_heard; }

  // For sources.
  void Add(Voice& voice);
  void Remove(Voice& voice);
  void Jump(Voice& voice, double sample);
  void SetCallback(Voice& voice, SampleCallback callback);  // afterwards no call of the old one is under way

  void Mix(float* stereo, int count);  // the next samples, for whoever plays them

 private:
  void OpenDevice();
  void MixShareOfFrame();
  void MixBlock(float* stereo, int count);

  unsigned m_device = 0;
  std::atomic<std::int64_t> m_mixed = 0;
  std::atomic<bool> m_isPaused = false;
  Ref<SceneObject> m_groups;
  std::set<std::string> m_unknownGroups;
  std::vector<float> m_heard;
  double m_due = 0;  // samples that the next frame mixes besides its own

  std::recursive_mutex m_mixing;  // guards what follows, and the voices
  std::vector<Voice*> m_voices;   // the most important first
  float m_tail[2] = {0, 0};       // what was cut off dies away in place of clicking
};
