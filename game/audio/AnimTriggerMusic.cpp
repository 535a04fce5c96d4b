#include "game/audio/AnimTriggerMusic.h"

#include "game/audio/AudioManager.h"
#include "game/audio/Music.h"
#include "game/flow/GameManager.h"

REGISTER_COMPONENT(AnimTriggerMusic)

void AnimTriggerMusic::TriggerMusic() {
  if (!queueMusic || !triggerMusicClip) return;
  Music& music = *TheGame().audio->music;
  music.StopMusic(true, false);
  queueMusic->musicClip = triggerMusicClip;
  music.QueueSong(queueMusic, true);
}
