#include "game/mechanics/grids/GridPuzzleGenerator.h"

#include <algorithm>

namespace GridPuzzleGenerator {

std::vector<CellRect> DivideRect(const CellRect& input, bool verticalCut, int cutPosition) {
  const auto [x, y, width, height] = input;
  if (verticalCut && width > cutPosition + 1)
    return {{x, y, cutPosition, height}, {x + cutPosition, y, width - cutPosition, height}};
  if (!verticalCut && height > cutPosition + 1)
    return {{x, y, width, cutPosition}, {x, y + cutPosition, width, height - cutPosition}};
  return {input};
}

// One draw, whatever the range.
static int Draw(Random& random, int from, int below) { return random.Int(from, std::max(below, from + 1)); }

std::vector<CellRect> BasicRecursiveSubdivision(Random& random, const GridPuzzleData& data, int minBlocks,
                                                int maxBlocks, float minAspectRatio, float maxAspectRatio) {
  const CellRect whole{0, 0, data.numCellsX, data.numCellsY};
  std::vector<CellRect> blocks{whole};
  std::vector<int> bad;  // the places of those with wrong proportions
  const int wanted = Draw(random, minBlocks, maxBlocks);
  auto isBad = [&](const CellRect& block) {
    const float ratio =
        static_cast<float>(block.width) * data.CellWidth() / (static_cast<float>(block.height) * data.CellHeight());
    return ratio < minAspectRatio || ratio > maxAspectRatio;
  };

  for (int pass = 0; pass < maxLoopIterations; ++pass) {
    const int count = static_cast<int>(blocks.size());
    const int place = bad.empty() ? Draw(random, 0, count - 1) : bad[Draw(random, 0, static_cast<int>(bad.size()) - 1)];
    const CellRect chosen = blocks[place];
    const bool isVertical = random.Unit() > 0.5f;
    const int side = isVertical ? chosen.width : chosen.height;
    if (side < 2) continue;
    const int cutPosition = static_cast<int>(random.Float(1, static_cast<float>(side - 1)));
    blocks.erase(blocks.begin() + place);
    for (const CellRect& piece : DivideRect(chosen, isVertical, cutPosition)) blocks.push_back(piece);

    bad.clear();
    for (int i = 0; i < static_cast<int>(blocks.size()); ++i)
      if (isBad(blocks[i])) bad.push_back(i);
    if (static_cast<int>(blocks.size()) < wanted) continue;
    if (bad.empty()) return blocks;
    if (static_cast<int>(blocks.size()) >= maxBlocks) blocks = {whole}, bad.clear();
  }
  return blocks;
}

}  // namespace GridPuzzleGenerator
