#pragma once
#include <string_view>
#include <vector>

#include "engine/maths/Geometry.h"

class Painter;

struct TextStyle {
  float size = 40;
  Color color = Color::Hex(0x3b2b40);
  bool bold = false;
  float align = 0;  // 0 left, 0.5 centre, 1 right
  bool operator==(const TextStyle&) const = default;
};

// Text with mark-up, broken into lines. Understands <b>, <color=#RRGGBB>, <size=60>, <size=120%> and their ends;
// anything else in angle brackets is shown as it stands. All places count from the upper left corner of the whole text,
// y upwards.
class TextLayout {
 public:
  struct Letter {
    char32_t letter;
    TextStyle style;
    Vec2 pen;  // where it stands on its line
  };
  struct Line {
    float left, width;  // of the ink, without spaces at the end
    float baseline;
    float top, height;
    std::size_t first, end;  // its letters
  };

  TextLayout() = default;
  // Lines are broken where they would be wider than `width`; 0 never breaks them.
  TextLayout(std::string_view markUp, TextStyle style, float width = 0);

  const std::vector<Letter>& Letters() const { return m_letters; }
  const std::vector<Line>& Lines() const { return m_lines; }
  Vec2 Size() const { return m_size; }
  void Draw(Painter& painter, const Affine& upperLeft, float opacity) const;

 private:
  void BreakLines(float width);
  void EndLine(std::size_t first, std::size_t end, float width);

  std::vector<Letter> m_letters;
  std::vector<Line> m_lines;
  int m_signs = -1;  // as Fonts has it
  Vec2 m_size;
};
