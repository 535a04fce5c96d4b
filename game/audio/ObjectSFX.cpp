#include "game/audio/ObjectSFX.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/audio/SFXObj.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Extensions.h"
#include "game/input/Vibration.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ObjectSFX)

void ObjectSFX::Created() {
  if (pickupSounds.empty()) pickupSounds = material.taken;
  if (collideSounds.empty()) collideSounds = material.touched;
}

void ObjectSFX::SoundLike(const SoundMaterial& another) {
  material = another;
  pickupSounds = dropSounds = collideSounds = {};
  Created();
}

void ObjectSFX::Started() { levelObj = object().Get<LevelObject>(); }

// ---- Silence until the level is in place

void ObjectSFX::Enabled() {
  if (unsilenceEvent != UnsilenceEvent::LevelTransitionInComplete) return;
  const LevelInterface* level = LevelInterface::Active();
  if (level && level->TransitionInCompleted()) silenceSFX = false;
  else
    GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this,
                                                                              &ObjectSFX::LevelTransitionInComplete);
}

void ObjectSFX::LevelTransitionInComplete(GameEventData&) { DoSilenceSFX(false); }

void ObjectSFX::DoSilenceSFX(bool silence) {
  TheTweens.Call(0.25f, {this, [this, silence] { silenceSFX = silence; }});
}

// ---- Sounds

bool ObjectSFX::PlayOneOf(const std::vector<Asset<AudioClip>>& sounds) {
  if (sounds.empty()) return false;
  StopSoundEffect();
  SoundFX::Play(sounds, volume);
  return true;
}

void ObjectSFX::StopSoundEffect() {
  if (SoundFX::Instance()) SoundFX::Instance()->StopSoundEffect();
}

void ObjectSFX::PickedUp() {
  if (pickupSounds.empty()) return;
  SoundFX::Play(pickupSounds, volume);
  if (Vibration* vibration = Vibration::Instance()) vibration->Pickup();
}

void ObjectSFX::Dropped(bool falls) {
  if (levelObj && levelObj->Placed() && !placedSounds.empty()) return;
  const std::vector<Asset<AudioClip>>& made = falls ? material.taken : material.touched;
  if (PlayOneOf(dropSounds.empty() ? made : dropSounds)) CancelDragSound();
}

void ObjectSFX::Swing() { PlayOneOf(swingSounds); }
void ObjectSFX::Respawn() { PlayOneOf(respawnSounds); }

// A snap reaches its place early, swings past it and comes back.
void ObjectSFX::SnapSound(bool isSnap, float seconds) {
  constexpr float partUntilThere = 0.4f;
  StopSoundEffect();
  if (silenceSFX || !SoundFX::Instance()) return;
  const float delay = partUntilThere * seconds;
  const std::vector<Asset<AudioClip>>& sounds = isSnap ? snapSounds : unsnapSounds;
  if (sounds.empty()) SoundFX::Instance()->SnapSound(isSnap, nullptr, 0, delay);
  else SoundFX::Instance()->SnapSound(isSnap, Extensions::RandomElement(TheWhim, sounds), volume, delay);
}

void ObjectSFX::Placed(int placedIndex) {
  if (silenceSFX || PlayOneOf(placedSounds)) return;
  const auto* level = object().GetInParents<LevelInterface>(Inactive::Included);
  if (level && level != LevelInterface::Active()) return;  // let go as that gives way to the next, which counts others
  StopSoundEffect();
  if (SoundFX::Instance()) SoundFX::Instance()->Placed(placedIndex);
}

void ObjectSFX::Collide() {
  if (collideSounds.empty() || (levelObj && levelObj->SnapSoundsLikeCollision())) return;
  if (silenceSFX) StopSoundEffect();
  else PlayOneOf(collideSounds);
}

// ---- Dragging

void ObjectSFX::DragSound(float dragVolume, Asset<AudioClip> selectedDragSound) {
  SoundFX* sfx = SoundFX::Instance();
  const bool isHeard = object().Layer() == LayerName("UI") || (sfx && GameManager::Instance()->IsPlayingState());
  if (!sfx || !isHeard || (dragSounds.empty() && !selectedDragSound)) return CancelDragSound();
  if (!selectedDragSound) selectedDragSound = Extensions::RandomElement(TheWhim, dragSounds);
  if (!dragSource) {
    if (sfx->CursorDistance() == 0) return;  // it would fade out at once
    SFXObj* effect = sfx->PlaySoundEffect(selectedDragSound, 1, "", 0, true);
    if (!effect) return;
    dragSource = effect->source;
    effect->object().SetParent(&object());
  }
  sfx->InterpolateDragVolume(*dragSource, dragVolume);
  if (Vibration* vibration = Vibration::Instance()) vibration->Drag(dragSource->volume);
}

void ObjectSFX::CancelDragSound() {
  if (dragSource && SoundFX::Instance()) SoundFX::Instance()->FadeDragVolume(*dragSource);
  dragSource = nullptr;  // the next sound may be another
}
