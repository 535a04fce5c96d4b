#include "game/mechanics/arrangements/ScatterGrid.h"

#include <algorithm>
#include <bit>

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
