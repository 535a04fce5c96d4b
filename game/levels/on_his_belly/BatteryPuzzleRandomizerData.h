#pragma once
#include "game/layouts/GridLayoutData.h"

class Sprite;

// Which batteries there are, and what boxes they may have to fill. All sizes are in grid units, two to a unit of
// length.
class BatteryPuzzleRandomizerData : public Component {
 public:
  struct BatterySizeSet {
    std::vector<Asset<Sprite>> batterySprites;  // asleep
    std::vector<Asset<Sprite>> awakeSprites;    // the same, in a full compartment
    Vec2Int batterySize;                        // upright
    RECORD(batterySprites, awakeSprites, batterySize)
    int Area() const { return batterySize.x * batterySize.y; }
    bool IsSquare() const { return batterySize.x == batterySize.y; }
  };
  struct BatteryColourExclusions {
    Asset<Sprite> batterySprite;
    std::vector<Color> exclusions;  // backgrounds on which it is hard to see
    RECORD(batterySprite, exclusions)
  };

  std::vector<Color> BackgroundColorExclusions;
  Ref<GridLayoutDataSet> gridLayouts;
  std::vector<BatterySizeSet> ObjectSprites;  // also of size 1 × 1, which fits everywhere
  std::vector<BatteryColourExclusions> BatteryColourPairs;
  SETTINGS(Component, BackgroundColorExclusions, gridLayouts, ObjectSprites, BatteryColourPairs)
};
