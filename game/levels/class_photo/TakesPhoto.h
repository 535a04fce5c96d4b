#pragma once
#include "engine/audio/AudioClip.h"
#include "game/interludes/Interlude.h"

class SpriteRenderer;

// All stand straight, somebody joins them, and then comes the flash. The photo falls out, is looked at, and hangs
// itself into its frame.
class TakesPhoto : public Interlude {
 public:
  Ref<SceneObject> leaves, joins;  // somebody who isn't where they were once they have joined; may be empty
  Vec2 from;                       // where they come from, beside their place
  Ref<SceneObject> flash;
  Ref<SpriteRenderer> glare;  // over everything
  Ref<SceneObject> photo;     // lies where it is looked at
  Ref<SceneObject> frame;
  Asset<AudioClip> comes, click, falls, hangs;
  SETTINGS(Interlude, leaves, joins, from, flash, glare, photo, frame, comes, click, falls, hangs)

  void OnTrigger() override { Play(); }

 private:
  Routine Play();
};
