#pragma once
#include "game/interludes/Interlude.h"

class Match;

// Somebody in the dark, who catches what falls from above, and has light from then on. The level waits for that.
class CatchesSparkler : public Interlude {
 public:
  SharedList<Ref<Match>> matches;  // that might fall
  Ref<SceneObject> caught;         // what is seen from then on
  SETTINGS(Interlude, matches, caught)

 protected:
  void Update() override;
};
