#include "game/audio/AudioManager.h"

#include "engine/audio/AudioMixer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/flow/SaveSystem.h"

REGISTER_COMPONENT(AudioManager)

void AudioManager::Created() { AudioMixer::Get().SetGroups(mixer); }

void AudioManager::Started() { ApplySavedVolumes(); }

Routine AudioManager::ApplySavedVolumes() {
  co_await SaveSystem::DataLoaded();
  if (SaveSystem::HasData()) SetVolumes(SaveSystem::data->playerPrefs);
}

void AudioManager::SetVolumes(const SaveData::Prefs& prefs) {
  auto isVolume = [](float value) { return value >= 0 && value <= 1; };
  if (isVolume(prefs.musicVolume)) SetVolume("Music", prefs.musicVolume);
  if (isVolume(prefs.sfxVolume)) SetVolume("SFX", prefs.sfxVolume);
}

void AudioManager::FocusChanged(bool hasFocus) { AudioMixer::Get().SetPaused(!hasFocus); }

void AudioManager::SetVolume(const std::string& channel, float volume) {
  if (AudioGroup* group = AudioMixer::Get().FindGroup(channel)) group->volume = ToDecibels(volume);
}

float AudioManager::GetVolume(const std::string& channel) {
  AudioGroup* group = AudioMixer::Get().FindGroup(channel);
  return group ? FromDecibels(group->volume) : 0;
}
