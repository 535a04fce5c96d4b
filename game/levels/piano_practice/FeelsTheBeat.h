#pragma once
#include "engine/core/Component.h"

// Shakes each time that somebody upstairs stamps, in time with the song; or stamps.
class FeelsTheBeat : public Component {
 public:
  Vec2 by;          // units that it jumps
  float lifts = 0;  // units that it rises between two beats, to come down on the next one
  SETTINGS(Component, by, lifts)

 protected:
  void Started() override;
  void Update() override;

 private:
  Vec3 m_place;
};
