#include "engine/ui/Label.h"

#include <algorithm>

REGISTER_COMPONENT(Label)

static const Color kInk = Color::Hex(0x3b2b40);

Label::Label() {
  color = kInk;
  raycastTarget = false;
}

TextStyle Label::Style() const { return {.size = size, .color = color, .bold = bold, .align = align.x}; }

bool Label::IsLaidOut() const {
  return m_text == text && m_style.size == size && m_style.color == color && m_style.bold == bold &&
         m_style.align == align.x && Same(m_area, Area().Size());
}

const TextLayout& Label::Layout() const {
  if (IsLaidOut()) return m_layout;
  m_text = text, m_style = Style(), m_area = Area().Size();
  m_layout = TextLayout(text, m_style, wraps ? m_area.x : 0);
  if (float width = m_layout.Size().x; shrinks && !wraps && m_area.x > 0 && width > m_area.x) {
    TextStyle smaller = m_style;
    smaller.size *= m_area.x / width;
    m_layout = TextLayout(text, smaller);
  }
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
  Layout().Draw(painter, upperLeft, Ink(around).a / std::max(color.a, 1e-6f));
}
