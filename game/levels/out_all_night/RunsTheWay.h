#pragma once
#include "game/interludes/Interlude.h"

class Animator;
class AudioClip;

// The cat of the way goes all of it once more, from the door to the dish.
class RunsTheWay : public Interlude {
 public:
  Ref<SceneObject> cat;       // its picture looks to the right
  float speed = 8;            // units a second
  Ref<Animator> whoIsCaught;  // looks in beside the dish once it has arrived
  Asset<AudioClip> step;      // of its paws
  SETTINGS(Interlude, cat, speed, whoIsCaught, step)

  void OnTrigger() override { Run(); }

 private:
  Routine Run();
};
