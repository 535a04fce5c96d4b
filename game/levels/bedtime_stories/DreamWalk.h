#pragma once
#include "engine/audio/AudioClip.h"
#include "game/interludes/Interlude.h"

class SpriteRenderer;

// Somebody has fallen asleep, and walks in their dream over the books as over roofs, to what they dream of that night.
// On it they float before the moon.
class DreamWalk : public Interlude {
 public:
  Ref<SceneObject> awake, asleep;  // whose dream it is
  Ref<SceneObject> dreamer;        // lies where the dream begins; its position is where it stands
  Ref<SpriteRenderer> dreamt;      // waits beyond the row; its position is where one sits on it
  Ref<SceneObject> moon;           // before which they come to rest
  Asset<AudioClip> sigh, meeting;
  std::vector<Asset<AudioClip>> notes;  // rising, for the books
  float step = 0.36f;                   // seconds from one book to the next
  SETTINGS(Interlude, awake, asleep, dreamer, dreamt, moon, sigh, meeting, notes, step)

  void OnTrigger() override { Play(); }

 private:
  Routine Play();
};
