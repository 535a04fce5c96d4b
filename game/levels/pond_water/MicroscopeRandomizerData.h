#pragma once
#include "game/levels/pond_water/WaterDrop.h"

// From what a day chooses what is in its drop.
class MicroscopeRandomizerData : public Component {
 public:
  struct ImageGroup {
    Asset<Sprite> lines;
    std::vector<WaterDrop::Layer> imageLayers;
    RECORD(lines, imageLayers)
  };
  struct ForbiddenSet {
    std::vector<Asset<Sprite>> pictures;
    RECORD(pictures)
  };
  int PhaseCount = 3;                       // creatures, one after the other
  int DecoyCount = 6;                       // strays
  Vec2 SquareFieldDimensionsRange{40, 60};  // the side of what the lens can be moved over
  std::vector<ImageGroup> ImageGroups;      // more than PhaseCount
  std::vector<ForbiddenSet> ForbiddenSets;  // of each, at most one strays
  std::vector<Color> BackgroundColorExclusions;
  SETTINGS(Component, PhaseCount, DecoyCount, SquareFieldDimensionsRange, ImageGroups, ForbiddenSets,
           BackgroundColorExclusions)
};
