#pragma once
#include "engine/audio/AudioClip.h"
#include "game/interludes/Interlude.h"

// The end of the evening, but not of the day: the lamp goes out, and what is still open about the books shows, one
// after the other.
class LampGoesOut : public Interlude {
 public:
  Asset<AudioClip> click;
  std::vector<Asset<AudioClip>> notes;       // rising, for the books
  float firstNote = 0.9f, nextNote = 0.16f;  // seconds
  SETTINGS(Interlude, click, notes, firstNote, nextNote)

  void OnTrigger() override { Play(); }

 private:
  Routine Play();
};
