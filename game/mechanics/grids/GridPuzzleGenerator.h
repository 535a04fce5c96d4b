#pragma once
#include <vector>

#include "engine/maths/Random.h"
#include "game/mechanics/grids/GridPuzzleData.h"

// Cuts a grid into blocks that fill it: what they hold always fits back in.
namespace GridPuzzleGenerator {

struct CellRect {  // in cells, from the lower left one
  int x = 0, y = 0, width = 0, height = 0;
  bool operator==(const CellRect&) const = default;
};

inline constexpr int maxLoopIterations = 9999;

// Two pieces, the first of `cutPosition` cells. Whole when the second one would be narrower than two.
std::vector<CellRect> DivideRect(const CellRect& input, bool verticalCut, int cutPosition);

// From `minBlocks` on, but fewer than `maxBlocks` unless their proportions demand it. After too many
// attempts it gives what it has.
std::vector<CellRect> BasicRecursiveSubdivision(Random& random, const GridPuzzleData& data, int minBlocks,
                                                int maxBlocks, float minAspectRatio, float maxAspectRatio);

}  // namespace GridPuzzleGenerator
