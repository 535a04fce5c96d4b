#include "engine/render/Outline.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Numbers.h"
#include "engine/maths/Polygon.h"
#include "engine/render/Pixels.h"

namespace {
// Walks along the edges between pixels with the ink on its left.
class Tracer {
 public:
  explicit Tracer(const Pixels& pixels) : m_pixels(pixels), m_walked(pixels.data.size()) {}

  std::vector<std::vector<Vec2>> TraceAll() {
    std::vector<std::vector<Vec2>> lines;
    for (int y = 0; y < m_pixels.height; ++y)
      for (int x = 0; x < m_pixels.width; ++x)
        if (IsInk(x, y) && !IsInk(x - 1, y) && !m_walked[Index(x, y)]) lines.push_back(Trace(x, y));
    return lines;
  }

 private:
  bool IsInk(int x, int y) const {
    return x >= 0 && y >= 0 && x < m_pixels.width && y < m_pixels.height && m_pixels.At(x, y) >> 24 >= 128;
  }
  std::size_t Index(int x, int y) const { return static_cast<std::size_t>(y) * m_pixels.width + x; }

  // Starts down the left side of a pixel. Rows count from the top, corners from the bottom.
  std::vector<Vec2> Trace(int startX, int startY) {
    std::vector<Vec2> line;
    int x = startX, y = startY, dx = 0, dy = 1;
    do {
      if (dy == 1) m_walked[Index(x, y)] = true;
      x += dx, y += dy;
      bool aheadLeft = IsInk(x + (dx + dy - 1) / 2, y + (dy - dx - 1) / 2);
      bool aheadRight = IsInk(x + (dx - dy - 1) / 2, y + (dy + dx - 1) / 2);
      int turn = !aheadLeft ? 1 : aheadRight ? -1 : 0;  // 1 is to the left
      if (turn) {
        line.push_back({static_cast<float>(x), static_cast<float>(m_pixels.height - y)});
        int oldX = dx;
        dx = turn * dy, dy = -turn * oldX;
      }
    } while (x != startX || y != startY || dx != 0 || dy != 1);
    return line;
  }

  const Pixels& m_pixels;
  std::vector<bool> m_walked;  // down the left side of which pixels
};

// Keeps the corner that lies furthest from the straight line, and so on in both halves.
void Simplify(const std::vector<Vec2>& line, std::size_t first, std::size_t last, float tolerance,
              std::vector<Vec2>& kept) {
  std::size_t furthest = first;
  float distance = tolerance;
  for (std::size_t i = first + 1; i < last; ++i)
    if (float d = Length(line[i] - NearestOnEdge(line[i], line[first], line[last % line.size()])); d > distance)
      furthest = i, distance = d;
  if (furthest == first) return kept.push_back(line[first]);
  Simplify(line, first, furthest, tolerance, kept);
  Simplify(line, furthest, last, tolerance, kept);
}
}  // namespace

std::vector<Vec2> Simplified(std::vector<Vec2> line, float tolerance) {
  auto isLower = [](Vec2 a, Vec2 b) { return a.y != b.y ? a.y < b.y : a.x < b.x; };
  std::rotate(line.begin(), std::min_element(line.begin(), line.end(), isLower), line.end());
  std::size_t top = std::max_element(line.begin(), line.end(), isLower) - line.begin();
  std::vector<Vec2> kept;
  Simplify(line, 0, top, tolerance, kept);
  Simplify(line, top, line.size(), tolerance, kept);
  return kept;
}

std::vector<std::vector<Vec2>> FindOutlines(const Pixels& pixels, float tolerance) {
  std::vector<std::vector<Vec2>> outlines;
  for (std::vector<Vec2>& line : Tracer(pixels).TraceAll()) {
    if (std::abs(MassOf(line).area) < 25 * tolerance * tolerance) continue;
    line = Simplified(std::move(line), tolerance);
    if (line.size() > 2) outlines.push_back(std::move(line));
  }
  return outlines;
}
