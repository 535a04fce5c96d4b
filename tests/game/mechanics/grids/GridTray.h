#pragma once
#include "game/mechanics/grids/GridPuzzle.h"
#include "tests/game/objects/Tray.h"

// A grid of 3 × 3 cells, each of one unit, whose middle is the table's. A test lays out the blocks.
template <class Puzzle = GridPuzzle> struct GridTray : Tray {
  SceneObject& field = *NewObject("Field", tray);
  Puzzle& grids = *field.Add<Puzzle>();

  GridTray() {
    grids.gridContainer = &field;
    grids.cellSize = {1, 1};
  }

  static Vec2 Cell(int index) { return {static_cast<float>(index % 3 - 1), static_cast<float>(index / 3 - 1)}; }

  // Without a startCell it lies on the left, with room for the hand.
  GridObject& Block(const char* name, int startCell, Vec2Int units = {1, 1}) {
    const Vec2 size{units.x - 0.1f, units.y - 0.1f};
    SceneObject& object =
        Box(name, {-6, 2.5f * static_cast<float>(grids.gridObjects.size()) - 3}, size, "Object", *tray).object();
    GridObject& block = *object.Add<GridObject>();
    block.startCell = startCell;
    block.cellUnits = units;
    block.snapTime = 0.05f;
    block.pickupTiltRandom = false;
    grids.gridObjects.push_back(&block);
    return block;
  }

  // Which block lies in which cell, row by row from below: "AB_ ___ __C".
  std::string Layout() {
    std::string layout;
    for (const Grid::Cell& cell : grids.grid->cells) {
      if (cell.index > 0 && cell.xPos == 0) layout += ' ';
      layout += cell.Occupied() ? cell.containedObjects[0]->object().name : "_";
    }
    return layout;
  }
};
