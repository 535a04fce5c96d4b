#pragma once
#include <cstdint>
#include <vector>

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
