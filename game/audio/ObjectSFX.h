#pragma once
#include "engine/core/Component.h"
#include "game/audio/SoundMaterial.h"

class AudioSource;
class LevelObject;
struct GameEventData;

// The sounds of one level object: one of each list at random, or of what it is made of. Snapping, hitting and being
// placed are silent until the level has slid in, so that what settles at the start makes no noise.
class ObjectSFX : public Component {
 public:
  INNER_ENUM(UnsilenceEvent, LevelTransitionInComplete, OverridenByController)

  SoundMaterial material;  // fills the lists for taking, dropping and hitting that are left empty
  std::vector<Asset<AudioClip>> pickupSounds;
  std::vector<Asset<AudioClip>> dropSounds;
  std::vector<Asset<AudioClip>> dragSounds;  // in a loop while it is dragged
  std::vector<Asset<AudioClip>> swingSounds;
  std::vector<Asset<AudioClip>> snapSounds;  // the usual ones when left empty
  std::vector<Asset<AudioClip>> unsnapSounds;
  std::vector<Asset<AudioClip>> collideSounds;
  std::vector<Asset<AudioClip>> respawnSounds;
  std::vector<Asset<AudioClip>> placedSounds;  // in place of the level's rising notes
  float volume = 1;
  bool silenceSFX = true;  // snapping, hitting and being placed make no sound
  UnsilenceEvent unsilenceEvent = UnsilenceEvent::LevelTransitionInComplete;
  SETTINGS(Component, material, pickupSounds, dropSounds, dragSounds, swingSounds, snapSounds, unsnapSounds,
           collideSounds, respawnSounds, placedSounds, volume, silenceSFX, unsilenceEvent)

  void SoundLike(const SoundMaterial& another);  // in place of whatever it has
  void PickedUp();
  void Dropped(bool falls = false);  // it will be heard once more, as it lands
  void DragSound(float dragVolume = -1, Asset<AudioClip> selectedDragSound = nullptr);  // in each step of a drag
  void CancelDragSound();
  void Swing();
  void SnapSound(bool isSnap, float seconds = 0);  // of its way there: it is heard as it lands
  void Placed(int placedIndex = -1);
  void Respawn();
  void Collide();
  void StopSoundEffect();
  void DoSilenceSFX(bool silence);  // a moment later

 protected:
  void Created() override;
  void Started() override;
  void Enabled() override;

 private:
  bool PlayOneOf(const std::vector<Asset<AudioClip>>& sounds);
  void LevelTransitionInComplete(GameEventData& details);

  Ref<LevelObject> levelObj;
  Ref<AudioSource> dragSource;  // while it is dragged
};
