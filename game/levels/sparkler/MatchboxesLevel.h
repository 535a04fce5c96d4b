#pragma once
#include "game/flow/Level.h"

// Matchboxes side by side, over the whole width of the view.
class MatchboxesLevel : public Level {
 public:
  Ref<SceneObject> Matches, Matchboxes;  // what lies below them
  float EdgeSpace = 0.1f;                // that is left free at both ends
  SETTINGS(Level, Matches, Matchboxes, EdgeSpace)

 protected:
  void Enabled() override;
};
