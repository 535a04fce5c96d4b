#pragma once
#include <algorithm>
#include <map>

#include "game/flow/LevelInterface.h"
#include "game/mechanics/grids/GridPuzzle.h"
#include "tests/levels/DayPlayer.h"

// Where the blocks of a grid go, so that all of them fit: the middle of each one's cells. Empty if they don't.
using Packing = std::map<const LevelObject*, Vec2>;

inline bool PackFrom(const GridPuzzle& box, int cell, const std::vector<bool>& covered, Packing& packed) {
  if (packed.size() == box.gridObjects.size()) return true;
  if (cell == box.grid->NumCells()) return false;
  std::vector<Vec2Int> tried;  // another one as large brings nothing else
  for (const GridObject* block : box.gridObjects) {
    if (packed.contains(block) || std::ranges::find(tried, block->cellUnits) != tried.end()) continue;
    const Grid::Cells cells = block->GetObjectCellGroup(box.grid->GetCellAtIndex(cell));
    const auto isCovered = [&](const Grid::Cell* one) { return covered[one->index]; };
    if (cells.empty() || std::ranges::any_of(cells, isCovered)) continue;
    tried.push_back(block->cellUnits);
    std::vector<bool> with = covered;
    for (const Grid::Cell* one : cells) with[one->index] = true;
    packed[block] = block->GetPositionInCell(*cells.front());
    if (PackFrom(box, cell + 1, with, packed)) return true;
    packed.erase(block);
  }
  return PackFrom(box, cell + 1, covered, packed);
}

inline Packing Pack(const GridPuzzle& box) {
  Packing packed;
  std::vector<bool> covered;  // by what stays where it is
  for (const Grid::Cell& cell : box.grid->cells)
    covered.push_back(std::ranges::any_of(*cell.containedObjects, [&](const Ref<GridObject>& there) {
      return std::ranges::find(box.gridObjects, there) == box.gridObjects.end();
    }));
  PackFrom(box, 0, covered, packed);
  return packed;
}

// What lies on top comes first.
inline void PackAll(LevelPlayer& player, const Packing& packed) {
  const GridPuzzle& box = *player.Level()->LevelTransform()->GetInChildren<GridPuzzle>();
  for (std::size_t i = box.gridObjects.size(); i-- > 0;) {
    player.Drag(box.gridObjects[i]->object().Position().xy(), packed.at(box.gridObjects[i]));
    player.Wait(0.5f);
  }
}
