#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class AudioSource;
class LevelInterface;
class SFXObj;
struct GameEventData;

// Plays all sound effects, each on an object of its own, so that any number can sound together. It also plays the
// sounds of the level as a whole: sliding in and out, success, and the notes that rise as more objects are placed.
class SoundFX : public Component {
 public:
  Template SFXObj;            // an AudioSource and an SFXObj
  bool disableAudio = false;  // no effect plays
  Asset<AudioClip> successSound;
  float successVolume = 1;
  Asset<AudioClip> snapSound;  // for objects without their own
  Asset<AudioClip> unsnapSound;
  float snapVolume = 1;  // of snaps without a volume; the last one that had its own sets it
  std::vector<Asset<AudioClip>> placedSounds;
  float placedVolume = 1;
  std::vector<Asset<AudioClip>> pressSounds;  // of buttons; one of them
  std::vector<Asset<AudioClip>> hoverSounds;  // likewise, as the hand comes to them
  SETTINGS(Component, SFXObj, disableAudio, successSound, successVolume, snapSound, unsnapSound, snapVolume,
           placedSounds, placedVolume, pressSounds, hoverSounds)
  OPERATIONS(Component, TriggerOneShot, SuccessSound)

  static SoundFX* Instance();  // null while the scene has none
  // For everybody who just wants a sound: silent without a player or a clip. Of several clips it is one by chance.
  static void Play(Asset<AudioClip> audioClip, float volume = 1);
  static void Play(const std::vector<Asset<AudioClip>>& audioClips, float volume = 1);

  // The delay is in real seconds. Null when there is nothing to play.
  ::SFXObj* PlaySoundEffect(Asset<AudioClip> audioClip, float volume = 1, const std::string& name = "", float delay = 0,
                            bool loop = false);
  ::SFXObj* PlayRandomSound(const std::vector<Asset<AudioClip>>& audioClips, float volume = 1,
                            const std::string& name = "");
  void TriggerOneShot(Asset<AudioClip> audioClip) { PlaySoundEffect(audioClip); }
  void StopSoundEffect(AudioSource* sfxSource = nullptr);  // null: the player's own source
  bool ClipIsAlreadyPlaying(const AudioClip& clip) const;
  static void FadeAudio(AudioSource* source, float fadeTo, float fadeSpeed);  // in seconds of game time

  void TransitionIn(const LevelInterface& level);  // it slides in
  void TransitionOut(const LevelInterface& level);
  // One of a kind at a time.
  void SnapSound(bool isSnap, Asset<AudioClip> objSnapSound, float volume, float delay = 0);
  void Placed(int placedIndex);  // -1: as many as the level has placed objects
  void SuccessSound();

  // ---- Sounds that follow a movement: call it in each step. They fade out when the calls end or the cursor rests.
  // The volume is from 0 to 1; -1 takes it from the cursor's speed.
  void DragSound(Asset<AudioClip> dragSound, float dragMetric);  // on the player's own source, for the interface
  void InterpolateDragVolume(AudioSource& source, float dragVolume);
  void FadeDragVolume(AudioSource& source);
  float CursorDistance();  // since the last frame with a movement

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void Success(GameEventData& details);
  void PlayTransition(Asset<AudioClip> ownSound, const std::vector<Asset<AudioClip>>& usualSounds);

  Ref<AudioSource> audioSource;  // its own, for the interface's movements
  Vec2 m_prevMousePos, m_mousePos;
  int m_mouseFrame = 0;
  bool m_isDragOngoing = false;     // the frame before had a movement too
  Ref<AudioSource> m_fadingSource;  // the last one that fades out, or has
};
