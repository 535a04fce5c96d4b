#pragma once
#include <optional>

#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

// Text in a rectangle, with the mark-up that TextLayout knows. It follows its settings at once, wherever it is asked.
class Label : public Graphic {
 public:
  std::string text;
  float size = 40;  // of the letters, in canvas pixels
  bool bold = false;
  Vec2 align{0, 0.5f};  // where it lies in the rectangle: from 0, left or top, to 1, right or bottom
  bool wraps = false;   // into lines as long as the rectangle
  bool shrinks = true;  // when a line is too long for the rectangle: other languages need more room

  SETTINGS(Graphic, text, size, bold, align, wraps, shrinks)

  Label();

  const TextLayout& Layout() const;
  float PreferredWidth() const;  // on one line
  Vec2 TextSize() const { return Layout().Size(); }
  Rect TextBounds() const;  // where it lies, seen from the object

  void Draw(Painter& painter, const Surroundings& around) const override;

 private:
  struct Source {  // of a layout
    std::string text;
    TextStyle style;
    Vec2 area;
    bool wraps, shrinks;
    bool operator==(const Source&) const = default;
  };
  TextStyle Style() const;

  mutable TextLayout m_layout;
  mutable std::optional<Source> m_madeOf;
};
