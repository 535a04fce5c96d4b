#pragma once
#include "game/levels/attic_window/VectorImageData.h"

// From what a day chooses its night sky.
class TelescopeRandomizerData : public Component {
 public:
  Template PlaceableStar;  // with a CircleCollider
  std::vector<VectorImageData> VectorImagesData;
  float StarPlacementMarginNormal = 0.1f;          // no loose star lies so near to the view's edges, in parts of it
  float StarGridPositionOffsetNormalMax = 0.5f;    // how far they stray in the cells of a grid, in parts of a cell
  Vec2 PercentageOfPointsToDisplaceRange{20, 30};  // of a picture's stars are missing
  int NumberOfRounds = 3;                          // pictures, one after the other
  std::vector<Color> BackgroundColorExclusions;
  SETTINGS(Component, PlaceableStar, VectorImagesData, StarPlacementMarginNormal, StarGridPositionOffsetNormalMax,
           PercentageOfPointsToDisplaceRange, NumberOfRounds, BackgroundColorExclusions)
};
