#pragma once
#include "game/flow/Level.h"

// Matchboxes side by side, over the whole width of the view.
class MatchboxesLevel : public Level {
 public:
  Ref<SceneObject> Matches, Matchboxes;  // what lies below them
  float EdgeSpace = 0.1f;                // that is left free at both ends
  bool MatchesInGaps = false;            // one after the other they stand between the boxes, however wide the view is
  SETTINGS(Level, Matches, Matchboxes, EdgeSpace, MatchesInGaps)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  Rect Room() const;

  float m_width = 0;  // over which they are spread
};
