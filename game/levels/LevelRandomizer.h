#pragma once
#include "engine/core/Component.h"

// On the root of a level's content: rearranges the level from a seed, the same way each time.
class LevelRandomizer : public Component {
 public:
  int RandomSeed = -1;             // of the last arrangement; -1 is the authored one
  std::vector<Color> LevelColors;  // of that arrangement; the first is the background

  Color BackgroundColor() const { return LevelColors.empty() ? Color{0, 0, 0, 0} : LevelColors[0]; }
  virtual std::vector<Ref<SceneObject>> GetCatSwipeObjects() const { return {}; }

  // Seeds TheRandom. Each kind of level then draws its layout from it by a plain function, and lays its things out like
  // that. So a test can look through thousands of layouts without a scene:
  //   PencilRow DrawRow(Random& random, const PencilsData& data);
  virtual void RandomizeLevel(int randomSeed, int minPaletteColorCount);
};
