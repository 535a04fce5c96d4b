#pragma once
#include <optional>

// Finds room for rectangles on a page, row after row. Wastes little when the tallest come first.
class RowPacker {
 public:
  struct Spot {
    int x, y;
  };
  RowPacker(int width, int height) : m_width(width), m_height(height) {}

  std::optional<Spot> Place(int width, int height) {
    if (m_x + width > m_width) m_y += m_row, m_x = m_row = 0;
    if (width > m_width || m_y + height > m_height) return {};
    Spot spot{m_x, m_y};
    m_x += width;
    if (height > m_row) m_row = height;
    return spot;
  }
  int Used() const { return m_y + m_row; }

 private:
  int m_width, m_height, m_x = 0, m_y = 0, m_row = 0;
};
