#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/maths/Random.h"
#include "engine/maths/Vector.h"

// An area cut into small cells, some of which are taken. Counted from the lower left. The shape of a thing is one too,
// which is tried in many places: so a row is a row of bits.
class ScatterGrid {
 public:
  ScatterGrid(int width, int height);

  int Width() const { return m_width; }
  int Height() const { return m_height; }
  void Take(int x, int y);
  void Clear();

  // With the lower left cell of the shape on that cell here; it has to lie inside.
  int CountOverlap(const ScatterGrid& shape, int x, int y, int enough) const;  // ends once there are more than enough
  void Take(const ScatterGrid& shape, int x, int y);

 private:
  static constexpr int kBits = 64;
  std::uint64_t BitsFrom(int x, int y) const;

  int m_width, m_height;
  int m_wordsPerRow;  // the last one stays empty, for whoever reads across the end
  std::vector<std::uint64_t> m_words;
};

// Strews shapes over an area of so many cells, and gives the lower left cell of each; none where it found no room. Each
// is pushed into one of the four corners, as far as there is room.
std::vector<std::optional<Vec2Int>> ScatterShapes(Random& random, Vec2Int cells,
                                                  const std::vector<ScatterGrid>& shapes);
