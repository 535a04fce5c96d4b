#include "game/audio/ObjectSFX.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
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
  for (auto* sounds : {&dropSounds, &snapSounds, &collideSounds})
    if (sounds->empty()) *sounds = material.touched;
}

void ObjectSFX::SoundLike(const SoundMaterial& another) {
  material = another;
  pickupSounds = dropSounds = snapSounds = collideSounds = {};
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
  m_takenAt = TheClock.realNow;
  SoundFX::Play(pickupSounds, volume);
  if (Vibration* vibration = Vibration::Instance()) vibration->Pickup();
}

// What snaps says so as it lands.
void ObjectSFX::Dropped() {
  if (levelObj && levelObj->Placed() && !placedSounds.empty()) return;
  if (!IsLanding()) {
    if (!PlayOneOf(dropSounds)) return;
    m_landsAt = TheClock.realNow;
  }
  CancelDragSound();
}

void ObjectSFX::Swing() { PlayOneOf(swingSounds); }
void ObjectSFX::Respawn() { PlayOneOf(respawnSounds); }

// A snap reaches its place early, swings past it and comes back.
void ObjectSFX::SnapSound(bool isSnap, float seconds) {
  constexpr float partUntilThere = 0.4f;
  StopSoundEffect();
  if (silenceSFX || !SoundFX::Instance()) return;
  constexpr double stillTaken = 0.15;  // what is taken out of its place has said so already, unless it tears
  if (!isSnap && unsnapSounds.empty() && TheClock.realNow - m_takenAt < stillTaken) return;
  const float delay = partUntilThere * seconds;
  if (isSnap) m_landsAt = TheClock.realNow + delay;
  const std::vector<Asset<AudioClip>>& sounds = isSnap ? snapSounds : unsnapSounds;
  if (sounds.empty()) SoundFX::Instance()->SnapSound(isSnap, nullptr, 0, delay);
  else if (!SoundFX::Instance()->IsSaidAlready(sounds))
    SoundFX::Instance()->SnapSound(isSnap, Extensions::RandomElement(TheWhim, sounds), volume, delay);
}

bool ObjectSFX::IsLanding() const { return TheClock.realNow <= m_landsAt; }

void ObjectSFX::Placed(int placedIndex) {
  if (silenceSFX || PlayOneOf(placedSounds)) return;
  const auto* level = object().GetInParents<LevelInterface>(Inactive::Included);
  if (level && level != LevelInterface::Active()) return;  // let go as that gives way to the next, which counts others
  StopSoundEffect();
  if (SoundFX::Instance())
    SoundFX::Instance()->Placed(placedIndex, IsLanding() ? static_cast<float>(m_landsAt - TheClock.realNow) : 0);
}

void ObjectSFX::Collide() {
  constexpr double sameTouch = 0.15;
  if (TheClock.realNow < m_landsAt + sameTouch) return;
  const std::vector<Asset<AudioClip>>& sounds = collideSounds.empty() ? dropSounds : collideSounds;
  if (sounds.empty() || (levelObj && levelObj->SnapSoundsLikeCollision())) return;
  if (silenceSFX) StopSoundEffect();
  else PlayOneOf(sounds);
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
