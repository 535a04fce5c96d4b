#pragma once
#include "game/interludes/AnimSequenceInterlude.h"

class LevelObject;

// The cat has an order of its own: with each slap of its paw on the table, some of the things hop to where it wants
// them.
class CatsOrder : public AnimSequenceInterlude {
 public:
  std::vector<Ref<LevelObject>> things;
  std::vector<Vec2> places;  // in the level, one for each
  int slaps = 2;
  SETTINGS(AnimSequenceInterlude, things, places, slaps)
  OPERATIONS(AnimSequenceInterlude, Slap)

  void Slap();

 private:
  std::size_t m_slap = 0;
};
