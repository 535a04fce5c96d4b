#include "game/audio/AnimTriggerSound.h"

#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(AnimTriggerSound)

void AnimTriggerSound::TriggerSound(Asset<AudioClip> audioClip) {
  if (audioClip) SoundFX::Play(audioClip, volume);
  else SoundFX::Play(triggerSounds, volume);
}
