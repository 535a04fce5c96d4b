#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/chocolate_box/ChocolateBoxLevel.h"
#include "game/levels/chocolate_box/GridPuzzleRandomizerData.h"

// Another box each day, and no two chocolates alike in it.
class GridPuzzle_LevelRandomizer : public LayoutRandomizer<Chocolates> {
 public:
  Ref<GridPuzzleRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  Chocolates Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }
};
