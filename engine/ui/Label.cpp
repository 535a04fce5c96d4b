/*
 * Lays text out when it is asked for and keeps the result until text, style, area or a flag
 * differs from what it was made of. Draw and TextBounds both go through Layout, so they agree.
 */
#include "engine/ui/Label.h"

#include <algorithm>

REGISTER_COMPONENT(Label)

Label::Label() {
  color = TextStyle().color;
  raycastTarget = false;
}

TextStyle Label::Style() const { return {.size = size, .color = color, .bold = bold, .align = align.x}; }

const TextLayout& Label::Layout() const {
  Source source{text, Style(), Area().Size(), wraps, shrinks};
  if (m_madeOf == source) return m_layout;
  const float room = source.area.x;
  m_layout = TextLayout(text, source.style, wraps ? room : 0);
  if (float width = m_layout.Size().x; shrinks && !wraps && room > 0 && width > room) {
    TextStyle smaller = source.style;
    smaller.size *= room / width;
    m_layout = TextLayout(text, smaller);
  }
  m_madeOf = std::move(source);
  return m_layout;
}

float Label::PreferredWidth() const { return TextLayout(text, Style()).Size().x; }

Rect Label::TextBounds() const {
  Vec2 room = Area().Size() - TextSize();
  Vec2 upperLeft{Area().min.x + room.x * align.x, Area().max.y - room.y * align.y};
  return {{upperLeft.x, upperLeft.y - TextSize().y}, {upperLeft.x + TextSize().x, upperLeft.y}};
}

void Label::Draw(Painter& painter, const Surroundings& around) const {
  Rect bounds = TextBounds();
  Affine upperLeft = around.place;
  upperLeft.at = around.place({bounds.min.x, bounds.max.y});
  // The letters already carry the colour's own alpha, so it is divided out here, with a floor
  // against division by zero.
  Layout().Draw(painter, upperLeft, Ink(around).a / std::max(color.a, 1e-6f));
}
