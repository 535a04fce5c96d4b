#pragma once

// How large a grid is, and into how many cells it is divided.
struct GridPuzzleData {
  float width = 12, height = 8;  // units
  int numCellsX = 3, numCellsY = 3;

  float CellWidth() const { return width / static_cast<float>(numCellsX); }
  float CellHeight() const { return height / static_cast<float>(numCellsY); }
};
