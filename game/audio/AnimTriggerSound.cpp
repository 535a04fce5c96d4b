#include "game/audio/AnimTriggerSound.h"

#include "game/audio/AudioManager.h"
#include "game/audio/SoundFX.h"
#include "game/flow/GameManager.h"

REGISTER_COMPONENT(AnimTriggerSound)

void AnimTriggerSound::TriggerSound(Asset<AudioClip> audioClip) {
  SoundFX& sfx = *GameManager::Instance()->audio->soundFX;
  if (audioClip) sfx.PlaySoundEffect(audioClip, volume);
  else sfx.PlayRandomSound(triggerSounds, volume);
}
