#include "engine/audio/AudioMixer.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"
#include "engine/core/World.h"

AudioMixer::AudioMixer(Output output) {
  if (output == Output::Device) OpenDevice();
  if (!m_device) World::Get().sound = [this] { MixShareOfFrame(); };
}

AudioMixer::~AudioMixer() {
  if (m_device) SDL_CloseAudioDevice(m_device);
  else if (World::Exists()) World::Get().sound = nullptr;
  for (Voice* voice : m_voices) voice->isOver = true;
}

void AudioMixer::OpenDevice() {
  SDL_AudioSpec wanted{};
  wanted.freq = kSampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 512;
  wanted.userdata = this;
  wanted.callback = [](void* self, Uint8* buffer, int bytes) {
    static_cast<AudioMixer*>(self)->Mix(reinterpret_cast<float*>(buffer), bytes / static_cast<int>(2 * sizeof(float)));
  };
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) m_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (m_device) SDL_PauseAudioDevice(m_device, 0);
  else LogWarning(std::string("no sound device, the game is silent: ") + SDL_GetError());
}

// ---- Groups

AudioGroup* AudioMixer::FindGroup(const std::string& name) const {
  if (m_groups)
    for (AudioGroup* group : m_groups->AllInChildren<AudioGroup>(Inactive::Included))
      if (group->object().name == name) return group;
  return nullptr;
}

GroupSound AudioMixer::SoundOf(const std::string& group) {
  if (!m_groups) return {};
  if (AudioGroup* found = FindGroup(group)) return found->Sound();
  if (m_unknownGroups.insert(group).second) LogError(NotKnown("sound group", group, AudioGroup::NamesIn(*m_groups)));
  return {};
}

// ---- Voices

void AudioMixer::Add(Voice& voice) {
  std::lock_guard lock(m_mixing);
  auto lessImportant = [&](Voice* other) { return other->priority > voice.priority; };
  m_voices.insert(std::find_if(m_voices.begin(), m_voices.end(), lessImportant), &voice);
}

void AudioMixer::Remove(Voice& voice) {
  std::lock_guard lock(m_mixing);
  if (std::erase(m_voices, &voice)) voice.CutOff(m_tail);
}

void AudioMixer::Jump(Voice& voice, double sample) {
  std::lock_guard lock(m_mixing);
  if (voice.place == sample) return;
  voice.CutOff(m_tail);
  voice.place = sample;
}

void AudioMixer::SetCallback(Voice& voice, SampleCallback callback) {
  std::lock_guard lock(m_mixing);
  voice.onSamples = std::move(callback);
}

void AudioMixer::SetPaused(bool paused) {
  std::lock_guard lock(m_mixing);
  if (paused && !m_isPaused)
    for (Voice* voice : m_voices) voice->CutOff(m_tail);
  m_isPaused = paused;
}

// ---- Mixing

void AudioMixer::MixShareOfFrame() {
  m_due += TheClock.realFrame * static_cast<double>(kSampleRate);
  int count = static_cast<int>(std::lround(m_due));
  m_due -= count;
  m_heard.resize(2 * static_cast<std::size_t>(count));
  Mix(m_heard.data(), count);
}

void AudioMixer::Mix(float* stereo, int count) {
  constexpr int block = 256;
  std::lock_guard lock(m_mixing);
  for (; count > 0; count -= block, stereo += 2 * block) MixBlock(stereo, std::min(count, block));
}

void AudioMixer::MixBlock(float* stereo, int count) {
  std::fill_n(stereo, 2 * count, 0.0f);
  if (!m_isPaused) {
    for (std::size_t i = 0; i < m_voices.size(); ++i) m_voices[i]->Mix(stereo, count, i < kMostHeard);
    std::erase_if(m_voices, [](Voice* voice) { return voice->isOver.load(); });
    m_mixed += count;
  }
  for (int i = 0; i < 2 * count; ++i) {
    float& tail = m_tail[i % 2];
    if (std::abs(tail *= 0.99f) < 1e-5f) tail = 0;
    stereo[i] += tail;
    // Many loud sounds at once bend softly towards full loudness; the device would cut them off harshly.
    constexpr float knee = 0.8f, room = 1 - knee;
    float size = std::abs(stereo[i]);
    if (size > knee) stereo[i] = std::copysign(knee + room * std::tanh((size - knee) / room), stereo[i]);
  }
}
