#include "game/audio/AnimTriggerSound.h"

#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(AnimTriggerSound)

void AnimTriggerSound::TriggerSound(Asset<AudioClip> audioClip) {
  SoundFX* sfx = SoundFX::Instance();
  if (!sfx) return;
  if (audioClip) sfx->PlaySoundEffect(audioClip, volume);
  else sfx->PlayRandomSound(triggerSounds, volume);
}
