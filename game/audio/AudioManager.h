#pragma once
#include "engine/core/Component.h"
#include "engine/core/FieldTypes.h"
#include "game/flow/SaveData.h"

class Music;
class SoundFX;

// The game's way to everything that sounds. It applies the player's volumes, and keeps silent while the game is not in
// front.
class AudioManager : public Component {
 public:
  Template mixer;  // the groups of sound, with Music and SFX among them
  Ref<Music> music;
  Ref<SoundFX> soundFX;
  SETTINGS(Component, mixer, music, soundFX)

  // Of a group such as "Music" or "SFX", from 0 to 1.
  static void SetVolumes(const SaveData::Prefs& prefs);  // the player's
  static void SetVolume(const std::string& channel, float volume);
  static float GetVolume(const std::string& channel);  // 0 when there is no such group

 protected:
  void Created() override;
  void Started() override;
  void FocusChanged(bool hasFocus) override;

 private:
  Routine ApplySavedVolumes();
};
