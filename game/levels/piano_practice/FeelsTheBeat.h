#pragma once
#include "engine/core/Component.h"
#include "game/levels/piano_practice/SongClock.h"

// Shakes each time that somebody upstairs stamps, in time with the song.
class FeelsTheBeat : public Component {
 public:
  float bpm = 120;
  Vec2 by;            // units that it jumps
  float degrees = 0;  // that it swings, in turn to either side
  SETTINGS(Component, bpm, by, degrees)

 protected:
  void Started() override;
  void Update() override;

 private:
  SongClock m_song;
  Vec3 m_place;
  float m_rotation = 0;
};
