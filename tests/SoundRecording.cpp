#include "tests/SoundRecording.h"

#include <cstdint>
#include <filesystem>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/World.h"
#include "game/audio/SFXObj.h"
#include "game/audio/SoundFX.h"

SoundRecording::SoundRecording(const std::string& folder, const std::string& name)
    : m_path(folder + "/" + name), m_mix(World::Get().sound) {
  std::filesystem::create_directories(folder);
  m_list.open(m_path + ".txt");
  World::Get().sound = [this] {
    Listen();
    m_mix();
    const std::vector<float>& heard = AudioMixer::Get().Heard();
    m_heard.insert(m_heard.end(), heard.begin(), heard.end());
  };
}

void SoundRecording::Note(const std::string& what) {
  m_list << static_cast<double>(m_heard.size() / 2) / AudioMixer::kSampleRate << "\t" << what << "\n";
}

void SoundRecording::Listen() {
  if (!SoundFX::Instance()) return;
  std::set<const void*> playing;
  for (const SFXObj* effect : SoundFX::Instance()->object().AllInChildren<SFXObj>())
    if (effect->source && effect->source->IsPlaying()) {
      playing.insert(effect);
      if (!m_known.contains(effect)) Note(effect->source->clip->name + "\t" + std::to_string(effect->source->volume));
    }
  m_known = playing;
}

SoundRecording::~SoundRecording() {
  World::Get().sound = m_mix;
  const auto size = static_cast<std::uint32_t>(m_heard.size() * sizeof(float));
  struct {  // of a file with 32-bit samples
    char riff[4] = {'R', 'I', 'F', 'F'};
    std::uint32_t rest;
    char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
    std::uint32_t formatSize = 16;
    std::uint16_t isFloat = 3, channels = 2;
    std::uint32_t rate = AudioMixer::kSampleRate, bytesInASecond = AudioMixer::kSampleRate * 8;
    std::uint16_t bytesAtOnce = 8, bits = 32;
    char data[4] = {'d', 'a', 't', 'a'};
    std::uint32_t size;
  } header{.rest = 36 + size, .size = size};
  std::ofstream file(m_path + ".wav", std::ios::binary);
  file.write(reinterpret_cast<const char*>(&header), sizeof header);
  file.write(reinterpret_cast<const char*>(m_heard.data()), size);
}
