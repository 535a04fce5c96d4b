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

void ObjectSFX::Dropped() {
  if (levelObj && levelObj->Placed() && !placedSounds.empty()) return;
  if (PlayOneOf(dropSounds)) CancelDragSound();
}

void ObjectSFX::Swing() { PlayOneOf(swingSounds); }
void ObjectSFX::Respawn() { PlayOneOf(respawnSounds); }

void ObjectSFX::SnapSound(bool isSnap) {
  StopSoundEffect();
  if (silenceSFX || !SoundFX::Instance()) return;
  const std::vector<Asset<AudioClip>>& sounds = isSnap ? snapSounds : unsnapSounds;
  if (sounds.empty()) SoundFX::Instance()->SnapSound(isSnap, nullptr, 0);
  else SoundFX::Instance()->SnapSound(isSnap, Extensions::RandomElement(sounds), volume);
}

void ObjectSFX::Placed(int placedIndex) {
  if (PlayOneOf(placedSounds)) return;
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
  const bool isHeard = object().Layer() == LayerNamed("UI") || (sfx && GameManager::Instance()->IsPlayingState());
  if (!sfx || !isHeard || (dragSounds.empty() && !selectedDragSound)) return CancelDragSound();
  if (!selectedDragSound) selectedDragSound = Extensions::RandomElement(dragSounds);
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
}
