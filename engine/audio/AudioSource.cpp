#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioMixer.h"

REGISTER_COMPONENT(AudioSource)

void AudioSource::Play() {
  float start = m_start;
  Stop();
  if (!IsRunning() || !clip || clip->samples == 0 || !AudioMixer::Exists()) return;
  m_voice = std::make_unique<Voice>(clip);
  m_voice->priority = priority;
  m_voice->onSamples = m_onSamples;
  SetTime(start);
  PassSettingsOn();
  AudioMixer::Get().Add(*m_voice);
}

void AudioSource::Stop() {
  EndVoice();
  m_start = 0;
}

void AudioSource::EndVoice() {
  if (m_voice && AudioMixer::Exists()) AudioMixer::Get().Remove(*m_voice);
  m_voice = nullptr;
}

bool AudioSource::IsPlaying() const { return m_voice && !m_voice->isOver && m_voice->clip == clip; }

float AudioSource::Time() const { return IsPlaying() ? static_cast<float>(m_voice->place / clip->frequency) : m_start; }

void AudioSource::SetTime(float seconds) {
  seconds = std::max(0.0f, seconds);
  if (!IsPlaying()) m_start = seconds;
  else
    AudioMixer::Get().Jump(*m_voice,
                           std::fmod(std::round(static_cast<double>(seconds) * clip->frequency), clip->samples));
}

float AudioSource::Speed() const { return m_voice ? m_voice->speed.load() : 1; }

void AudioSource::SetSampleCallback(SampleCallback callback) {
  m_onSamples = callback;
  if (m_voice && AudioMixer::Exists()) AudioMixer::Get().SetCallback(*m_voice, std::move(callback));
}

void AudioSource::Enabled() {
  if (playOnAwake) Play();
}

void AudioSource::LateUpdate() {
  if (IsPlaying()) PassSettingsOn();
  else EndVoice();
}

void AudioSource::Disabled() { Stop(); }

void AudioSource::PassSettingsOn() {
  m_voice->loops = loop;
  const GroupSound sound = AudioMixer::Get().SoundOf(group);
  m_voice->speed = std::clamp(sound.speed, 0.0f, Voice::kFastest);
  m_voice->highs = sound.highs;
  const float loudness = mute ? 0 : std::min(volume, 1.0f) * sound.loudness;
  m_voice->loudness = loudness > 0 ? loudness : 0;  // also when it is no number
}
