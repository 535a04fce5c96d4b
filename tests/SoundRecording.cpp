#include "tests/SoundRecording.h"

#include <algorithm>
#include <cstdint>
#include <filesystem>
#include <fstream>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/World.h"

SoundRecording::SoundRecording(const std::string& folder, const std::string& name)
    : m_path(folder + "/" + name), m_mix(World::Get().sound) {
  std::filesystem::create_directories(folder);
  World::Get().sound = [this] {
    Listen();
    m_mix();
    const std::vector<float>& heard = AudioMixer::Get().Heard();
    m_heard.insert(m_heard.end(), heard.begin(), heard.end());
  };
}

double SoundRecording::Now() const { return static_cast<double>(m_heard.size() / 2) / AudioMixer::kSampleRate; }

void SoundRecording::Note(const std::string& what) { m_list.push_back({Now(), Now(), what, 0}); }

void SoundRecording::Listen() {
  auto before = std::exchange(m_playing, {});
  for (const AudioSource* source : World::Get().FindAll<AudioSource>()) {
    const float loudness = source->volume * AudioMixer::Get().SoundOf(source->group).loudness;
    if (!source->IsPlaying() || source->mute || loudness <= 0) continue;
    const std::pair playing(source, source->clip.get());
    const auto known = before.find(playing);
    if (known == before.end()) Note(source->clip->name);
    const std::size_t place = m_playing[playing] = known == before.end() ? m_list.size() - 1 : known->second;
    m_list[place].to = Now();
    m_list[place].loudness = std::max(m_list[place].loudness, loudness);
  }
}

SoundRecording::~SoundRecording() {
  World::Get().sound = m_mix;
  std::ofstream list(m_path + ".txt");
  for (const Entry& entry : m_list)
    list << entry.from << "\t" << entry.to << "\t" << entry.what << "\t" << entry.loudness << "\n";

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
