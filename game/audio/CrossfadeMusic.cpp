#include "game/audio/CrossfadeMusic.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/audio/QueueMusic.h"

REGISTER_COMPONENT(CrossfadeMusic)

void CrossfadeMusic::Created() {
  musicSourceA = MakeSource("Music Source A");
  musicSourceB = MakeSource("Music Source B");
}

AudioSource* CrossfadeMusic::MakeSource(const char* name) {
  auto* source = NewObject(name, &object())->Add<AudioSource>();
  source->volume = 0;
  source->loop = true;
  source->priority = 0;
  source->group = "Music";
  return source;
}

void CrossfadeMusic::Crossfade(const QueueMusic& musicQueue) {
  targetAudioClip = musicQueue.musicClip;
  targetVolume = musicQueue.songInfo.volume;
  Swap();
}

void CrossfadeMusic::Swap() {
  activeIsA = !activeIsA;
  ActiveAudioSource()->clip = targetAudioClip;
}

void CrossfadeMusic::Update() {
  AudioSource& active = *ActiveAudioSource();
  Lerp(active, active.clip ? targetVolume : 0, fadeSpeed);
  Lerp(*FadingAudioSource(), 0, fadeSpeed);
}

void CrossfadeMusic::Lerp(AudioSource& source, float targetVolume, float speed) {
  float diff = source.volume - targetVolume;
  if (diff == 0) return;
  float t = std::min(std::abs(Clock::kStep * speed / diff), 1.0f);
  source.volume = t == 1 ? targetVolume : source.volume - diff * t;
}
