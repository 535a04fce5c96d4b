#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/coat_pockets/SortingItemsRandomizerData.h"

// Each day another coat, with five other kinds of things in its pockets.
class SortingItems_LevelRandomizer : public LayoutRandomizer<SortingItems> {
 public:
  static constexpr int SORTING_ITEM_TYPE_COUNT = 5;  // and as many colours

  Ref<SortingItemsRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  SortingItems Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }
};
