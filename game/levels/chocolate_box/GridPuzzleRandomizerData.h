#pragma once
#include "game/layouts/GridLayoutData.h"

class Sprite;

// The boxes that there are, and how much room they leave on the screen. Pixels are those of a screen of 1920 × 1080.
class GridPuzzleLayoutGenerator : public Component {
 public:
  using LayoutConfig = GridLayoutData;

  int GridBorderSize = 50;    // around the grid
  int CellPixelSpacing = 50;  // between the pictures of two neighbours
  std::vector<LayoutConfig> ValidConfigs;
  SETTINGS(Component, GridBorderSize, CellPixelSpacing, ValidConfigs)

  const std::vector<LayoutConfig>& LayoutConfigs() const { return ValidConfigs; }
  int CellBorderPixelSize() const { return CellPixelSpacing / 2; }
  float GetWorldGridMargin() const;
};

// From what a day fills its grid.
class GridPuzzleRandomizerData : public Component {
 public:
  Vec2 gridAspect{16, 9};  // the grid's width to its height, before the border goes off at its top and bottom
  std::vector<Color> BackgroundColorExclusions;
  Ref<GridPuzzleLayoutGenerator> GridLayoutGenerator;
  std::vector<Asset<Sprite>> ObjectSprites;  // named after their size: 2x1-wafer
  SETTINGS(Component, gridAspect, BackgroundColorExclusions, GridLayoutGenerator, ObjectSprites)

  Vec2 GridSize() const;  // in units: as large as every screen has room for
};
