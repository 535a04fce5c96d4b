#pragma once
#include <atomic>
#include <functional>
#include <span>

#include "engine/audio/AudioClip.h"

using SampleCallback = std::function<void(std::span<float> stereo)>;  // left and right in turn

// One sound while it plays. Its source sets the atomic values at any time, the rest through the mixer.
class Voice {
 public:
  explicit Voice(Asset<AudioClip> clip) : clip(clip), m_reader(clip) {}

  static constexpr float kFastest = 4;

  const Asset<AudioClip> clip;
  int priority = 0;
  std::atomic<float> loudness = 1, speed = 1, highs = 1;
  std::atomic<bool> loops = false;
  std::atomic<double> place = 0;  // the sample that comes next
  std::atomic<bool> isOver = false;
  SampleCallback onSamples;

  void Mix(float* stereo, int count, bool isHeard);  // adds its next samples
  void CutOff(float* tail);                          // hands over its last sample, and fades in when it goes on

 private:
  void Read(float* stereo, int count);
  void ReadFrom(int sample, float* stereo, int count);
  void Advance(int count);
  void Muffle();

  ClipReader m_reader;
  std::vector<float> m_samples, m_clipSamples;
  double m_speed = 1;     // samples of the clip for each that is mixed
  float m_low[4] = {};    // what is left of the highs: left, right, and both once more
  float m_loudness = -1;  // at the end of the last block; below 0 before the first one
  float m_last[2] = {0, 0};
};
