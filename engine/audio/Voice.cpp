#include "engine/audio/Voice.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/core/World.h"
#include "engine/maths/Numbers.h"

// The loudness glides to its new value over the block, since a step is heard as a click. What starts in the middle of
// a clip fades in for the same reason, and a loop, which has no beginning; at that of any other clip the first touch
// has to stay crisp.
void Voice::Mix(float* stereo, int count, bool isHeard) {
  const float wanted = isHeard ? loudness.load() : 0;
  m_speed = static_cast<double>(speed) * clip->frequency / AudioMixer::kSampleRate;
  if (m_loudness < 0) m_loudness = place > 0 || loops ? 0 : wanted;
  if (wanted == 0 && m_loudness == 0 && !onSamples) return Advance(count);

  m_samples.resize(2 * static_cast<std::size_t>(count));
  Read(m_samples.data(), count);
  Advance(count);
  if (onSamples) World::Guard(nullptr, "a sample callback", [this] { onSamples(m_samples); });
  Muffle();

  const float start = m_loudness, step = (wanted - m_loudness) / static_cast<float>(count);
  for (int i = 0; i < count; ++i) {
    float now = start + step * static_cast<float>(i + 1);
    stereo[2 * i] += m_samples[2 * i] * now;
    stereo[2 * i + 1] += m_samples[2 * i + 1] * now;
  }
  m_loudness = wanted;
  for (int side : {0, 1}) m_last[side] = m_samples[2 * (count - 1) + side] * wanted;
}

void Voice::Muffle() {
  const float left = highs;
  if (left >= 1) {  // from here it would go on
    for (std::size_t i = 0; i < 4; ++i) m_low[i] = m_samples[m_samples.size() - 2 + i % 2];
    return;
  }
  const float hertz = 200 * std::pow(100.0f, std::max(left, 0.0f));
  const float part = 1 - std::exp(-2 * kPi * hertz / AudioMixer::kSampleRate);
  for (std::size_t i = 0; i < m_samples.size(); ++i) {
    float &once = m_low[i % 2], &twice = m_low[2 + i % 2];
    once += (m_samples[i] - once) * part;
    m_samples[i] = twice += (once - twice) * part;
  }
}

void Voice::CutOff(float* tail) {
  for (int side : {0, 1}) tail[side] += std::exchange(m_last[side], 0.0f);
  m_loudness = std::min(m_loudness, 0.0f);
}

void Voice::Read(float* stereo, int count) {
  const double first = std::floor(place);
  if (m_speed == 1) return ReadFrom(static_cast<int>(first), stereo, count);
  int needed = static_cast<int>(place - first + m_speed * count) + 2;
  m_clipSamples.resize(2 * static_cast<std::size_t>(needed));
  ReadFrom(static_cast<int>(first), m_clipSamples.data(), needed);
  for (int i = 0; i < count; ++i) {
    double at = place - first + m_speed * i;
    float* from = &m_clipSamples[2 * static_cast<std::size_t>(at)];
    float part = static_cast<float>(at - std::floor(at));
    for (int side : {0, 1}) stereo[2 * i + side] = from[side] + (from[side + 2] - from[side]) * part;
  }
}

void Voice::ReadFrom(int sample, float* stereo, int count) {
  while (count > 0) {
    int part = std::min(count, clip->samples - sample);
    m_reader.Read(sample, part, stereo);
    stereo += 2 * part;
    count -= part;
    sample = 0;
    if (!loops) return void(std::fill_n(stereo, 2 * count, 0.0f));
  }
}

void Voice::Advance(int count) {
  double next = place + m_speed * count;
  if (next >= clip->samples && !loops) isOver = true;
  place = std::fmod(next, clip->samples);
}
