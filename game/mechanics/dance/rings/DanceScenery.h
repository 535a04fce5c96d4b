#pragma once
#include "game/mechanics/dance/rings/TweenDescription.h"

class RadialDance;

// What else belongs to a dance: its mat, leaves between the rings, a pattern on the ground. It grows out of the middle
// as the rings come in, and goes with them.
class DanceScenery : public Component {
 public:
  TweenDescription entrance{.time = 0.8f, .delay = 0.45f, .type = Ease::OutBack};
  TweenDescription exit{.time = 0.8f, .type = Ease::InCubic};
  float leftSize = 0;  // in the end, as a part of its own; beyond 1 it is gone over the edges
  bool leaves = true;  // off: it stays until the next ground covers it
  SETTINGS(Component, entrance, exit, leftSize, leaves)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void DanceCompleted(RadialDance&);

  Vec3 m_scale;
};
