#pragma once
#include "engine/audio/AudioClip.h"
#include "game/interludes/Interlude.h"

// The end of the evening, but not of the day: the lamp goes out, and what is still open about the books shows, one
// after the other.
class LampGoesOut : public Interlude {
 public:
  Ref<SceneObject> awake, asleep;  // who has heard its story
  Asset<AudioClip> click, yawn;
  std::vector<Asset<AudioClip>> notes;       // rising, for the books
  float firstNote = 0.9f, nextNote = 0.16f;  // seconds
  SETTINGS(Interlude, awake, asleep, click, yawn, notes, firstNote, nextNote)

  void OnTrigger() override { Play(); }

 private:
  Routine Play();
};
