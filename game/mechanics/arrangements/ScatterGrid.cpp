#include "game/mechanics/arrangements/ScatterGrid.h"

#include <algorithm>
#include <bit>
#include <numeric>

#include "game/helpers/Extensions.h"

ScatterGrid::ScatterGrid(int width, int height)
    : m_width(width),
      m_height(height),
      m_wordsPerRow((width + kBits - 1) / kBits + 1),
      m_words(m_wordsPerRow * height) {}

void ScatterGrid::Take(int x, int y) { m_words[y * m_wordsPerRow + x / kBits] |= std::uint64_t(1) << x % kBits; }

void ScatterGrid::Clear() { std::fill(m_words.begin(), m_words.end(), 0); }

std::uint64_t ScatterGrid::BitsFrom(int x, int y) const {
  const std::uint64_t* word = &m_words[y * m_wordsPerRow + x / kBits];
  const int shift = x % kBits;
  return shift == 0 ? word[0] : word[0] >> shift | word[1] << (kBits - shift);
}

int ScatterGrid::CountOverlap(const ScatterGrid& shape, int x, int y, int enough) const {
  int count = 0;
  for (int row = 0; row < shape.m_height && count <= enough; ++row)
    for (int column = 0; column < shape.m_width; column += kBits)
      count += std::popcount(shape.BitsFrom(column, row) & BitsFrom(x + column, y + row));
  return count;
}

void ScatterGrid::Take(const ScatterGrid& shape, int x, int y) {
  for (int row = 0; row < shape.m_height; ++row)
    for (int column = 0; column < shape.m_width; ++column)
      if (shape.BitsFrom(column, row) & 1) Take(x + column, y + row);
}

// ---- Strewing shapes

// From the corner inwards, row by row, up to the middle of the area.
static std::optional<Vec2Int> FindRoom(const ScatterGrid& area, const ScatterGrid& shape, Vec2Int corner,
                                       int mostOverlap) {
  auto lowerEnd = [](int from, int steps, int size) {
    const int start = from < 1 ? from + steps : from - steps;
    return start < 1 ? start : start - size;
  };
  for (int i = 0; i < area.Height() / 2; ++i) {
    const int y = lowerEnd(corner.y, i, shape.Height());
    if (y < 0 || y + shape.Height() >= area.Height()) continue;
    for (int j = 0; j < area.Width() / 2; ++j) {
      const int x = lowerEnd(corner.x, j, shape.Width());
      if (x < 0 || x + shape.Width() >= area.Width()) continue;
      if (area.CountOverlap(shape, x, y, mostOverlap) <= mostOverlap) return Vec2Int{x, y};
    }
  }
  return {};
}

// Each round begins anew, and bears one more cell of overlap than the last.
std::vector<std::optional<Vec2Int>> ScatterShapes(Random& random, Vec2Int cells,
                                                  const std::vector<ScatterGrid>& shapes) {
  constexpr int mostRounds = 999;
  const int right = cells.x - 1, top = cells.y - 1;
  const Vec2Int corners[] = {{0, 0}, {0, top}, {right, top}, {right, 0}};
  ScatterGrid area(cells.x, cells.y);
  std::vector<std::optional<Vec2Int>> places(shapes.size());
  std::vector<std::size_t> order(shapes.size());
  std::iota(order.begin(), order.end(), 0);
  Extensions::Shuffle(random, order);

  bool isDone = false;
  int firstCorner = 0;
  for (int round = 1; !isDone && round <= mostRounds; ++round) {
    area.Clear();
    Extensions::Shuffle(random, order);
    isDone = std::all_of(order.begin(), order.end(), [&](std::size_t i) {
      places[i].reset();
      for (int turn = 0; turn < 4 && !places[i]; ++turn)
        places[i] = FindRoom(area, shapes[i], corners[(firstCorner + turn) % 4], round);
      if (!places[i]) return false;
      area.Take(shapes[i], places[i]->x, places[i]->y);
      ++firstCorner;
      return true;
    });
  }
  return places;
}
