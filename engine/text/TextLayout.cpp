#include "engine/text/TextLayout.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

#include "engine/render/Painter.h"
#include "engine/text/Fonts.h"

static char32_t NextLetter(std::string_view& text) {
  const auto first = static_cast<std::uint8_t>(text[0]);
  std::size_t more = first < 0xc0 ? 0 : first < 0xe0 ? 1 : first < 0xf0 ? 2 : 3;
  if (more >= text.size()) more = 0;
  char32_t letter = more ? first & (0x3f >> more) : first;
  for (std::size_t i = 1; i <= more; ++i) letter = letter << 6 | (static_cast<std::uint8_t>(text[i]) & 0x3f);
  text.remove_prefix(more + 1);
  return letter;
}

template <class T> static bool ReadNumber(std::string_view text, T& value, auto... base) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, base...);
  return error == std::errc() && end == text.data() + text.size();
}

namespace {
// Follows the mark-up: what a tag opens lasts until its end.
class Styles {
 public:
  explicit Styles(const TextStyle& first) : m_open{{"", first}} {}
  const TextStyle& Now() const { return m_open.back().style; }

  bool Read(std::string_view tag) {  // false: it is no mark-up
    if (tag.starts_with('/')) {
      if (m_open.size() < 2 || m_open.back().name != tag.substr(1)) return false;
      m_open.pop_back();
      return true;
    }
    const std::size_t equals = tag.find('=');
    const std::string_view name = tag.substr(0, equals), value = equals == tag.npos ? "" : tag.substr(equals + 1);
    TextStyle style = Now();
    const bool isKnown = name == "b"       ? (style.bold = true, equals == tag.npos)
                         : name == "color" ? ReadColor(value, style.color)
                         : name == "size"  ? ReadSize(value, style.size)
                                           : false;
    if (isKnown) m_open.push_back({name, style});
    return isKnown;
  }

 private:
  static bool ReadColor(std::string_view value, Color& color) {
    std::uint32_t rgb = 0;
    if (value.size() != 7 || value[0] != '#' || !ReadNumber(value.substr(1), rgb, 16)) return false;
    color = Color::Hex(rgb, color.a);
    return true;
  }
  static bool ReadSize(std::string_view value, float& size) {
    if (!value.ends_with('%')) return ReadNumber(value, size);
    float percent = 0;
    if (!ReadNumber(value.substr(0, value.size() - 1), percent)) return false;
    size *= percent / 100;
    return true;
  }

  struct Open {
    std::string_view name;
    TextStyle style;
  };
  std::vector<Open> m_open;
};
}  // namespace

static bool IsKorean(char32_t c) { return c >= 0xac00 && c < 0xd800; }
static bool IsEastAsian(char32_t c) { return c >= 0x2e80 && c < 0xfb00 && !IsKorean(c); }  // written without spaces
static bool MayNotStartLine(char32_t c) {
  return std::u32string_view(U"、。，：；」』）”’？！ーぁぃぅぇぉっゃゅょァィゥェォッャュョ・").find(c) !=
         std::u32string_view::npos;
}
static bool MayNotEndLine(char32_t c) { return std::u32string_view(U"「『（“‘").find(c) != std::u32string_view::npos; }
static bool IsHiragana(char32_t c) { return c >= 0x3040 && c < 0x30a0; }
static bool IsKana(char32_t c) { return c >= 0x3040 && c < 0x3100; }
static bool EndsPhrase(char32_t c) {
  return std::u32string_view(U"、。」』）？！：").find(c) != std::u32string_view::npos;
}
static bool MayBreakBetween(char32_t a, char32_t b) {
  return a == ' ' || a == '-' ||
         ((IsEastAsian(a) || IsEastAsian(b)) && b != ' ' && !MayNotStartLine(b) && !MayNotEndLine(a));
}
// Japanese has no spaces. A word mostly begins where its other letters follow hiragana, which are the endings.
static bool MayBreakJapanese(char32_t a, char32_t b) {
  return MayBreakBetween(a, b) && (a == ' ' || EndsPhrase(a) || (IsHiragana(a) && !IsHiragana(b)));
}

TextLayout::TextLayout(std::string_view text, TextStyle style, float width) {
  Styles styles(style);
  while (!text.empty()) {
    const std::size_t end = text.find('>');
    if (text[0] == '<' && end != text.npos && styles.Read(text.substr(1, end - 1))) text.remove_prefix(end + 1);
    else m_letters.push_back({NextLetter(text), styles.Now(), {}});
  }
  std::u32string letters;
  for (const Letter& l : m_letters) letters += l.letter;
  m_signs = Fonts::Get().FileForSigns(letters);
  BreakLines(width);
  if (width > 0 && style.align > 0) m_size.x = width;
  for (Line& line : m_lines) {  // last, since the widest line is known only now
    line.left = (m_size.x - line.width) * style.align;
    for (std::size_t i = line.first; i < line.end; ++i) m_letters[i].pen.x += line.left;
  }
}

void TextLayout::BreakLines(float width) {
  Fonts& fonts = Fonts::Get();
  const bool isJapanese = std::ranges::any_of(m_letters, [](const Letter& l) { return IsKana(l.letter); });
  std::size_t first = 0, breakAt = 0;
  bool isBetweenWords = false;  // there; else it is only better than none
  float pen = 0, inkEnd = 0, inkEndAtBreak = 0;
  for (std::size_t i = 0; i < m_letters.size(); ++i) {
    Letter& l = m_letters[i];
    if (l.letter == '\n') {
      EndLine(first, i, inkEnd);
      first = breakAt = i + 1, pen = inkEnd = 0;
      continue;
    }
    if (i > first) {
      const Letter& before = m_letters[i - 1];
      const bool isGood = !isJapanese || MayBreakJapanese(before.letter, l.letter);
      if (MayBreakBetween(before.letter, l.letter) && (isGood || breakAt <= first || !isBetweenWords))
        breakAt = i, inkEndAtBreak = inkEnd, isBetweenWords = isGood;
      if (before.style.bold == l.style.bold)
        pen += fonts.Kerning(before.letter, l.letter, l.style.bold, m_signs) * l.style.size;
    }
    l.pen.x = pen;
    pen += fonts.Advance(l.letter, l.style.bold, m_signs) * l.style.size;
    if (l.letter != ' ') inkEnd = pen;
    if (width > 0 && inkEnd > width && breakAt > first) {
      EndLine(first, breakAt, inkEndAtBreak);
      first = i = breakAt, --i;  // lay out the rest of the word again, from the new line's start
      pen = inkEnd = 0;
    }
  }
  EndLine(first, m_letters.size(), inkEnd);
}

void TextLayout::EndLine(std::size_t first, std::size_t end, float width) {
  float size = 0;
  for (std::size_t i = first; i < end; ++i) size = std::max(size, m_letters[i].style.size);
  if (first == end && !m_letters.empty()) size = m_letters[std::min(first, m_letters.size() - 1)].style.size;
  constexpr float above = Fonts::kAscent + (Fonts::kLineHeight - Fonts::kAscent - Fonts::kDescent) / 2;
  const float top = -m_size.y, baseline = top - size * above, height = size * Fonts::kLineHeight;
  for (std::size_t i = first; i < end; ++i) m_letters[i].pen.y = baseline;
  m_lines.push_back({0, width, baseline, top, height, first, end});
  m_size = {std::max(m_size.x, width), m_size.y + height};
}

void TextLayout::Draw(Painter& painter, const Affine& place, float opacity) const {
  const Shot& view = painter.View();
  const float scale = std::hypot(place.x.x, place.x.y) * view.pixelsPerUnit;
  if (scale <= 0) return;
  const Vec2 right = place.x * (1 / scale), up = place.y * (1 / scale);
  for (const Letter& l : m_letters) {
    const int pixels = static_cast<int>(std::lround(l.style.size * scale));
    const LetterPages::Letter& letter = painter.letters.Find(l.letter, l.style.bold, pixels, m_signs);
    if (!letter.texture) continue;
    Vec2 pen = place(l.pen);
    if (place.IsUpright()) {  // whole screen pixels keep the edges crisp
      const Vec2 pixel = view.ToPixel(pen);
      pen = view.ToWorld({std::round(pixel.x), std::round(pixel.y)});
    }
    const Vec2 page{static_cast<float>(letter.texture->Width()), static_cast<float>(letter.texture->Height())};
    auto corner = [&](float x, float y) {
      const Vec2 at = letter.min + letter.size * Vec2{x, y};
      return Painter::Corner{pen + right * at.x + up * at.y,
                             {(letter.onTexture + letter.size * Vec2{x, 1 - y}) / page, {}}};
    };
    painter.Fan(*letter.texture, std::array{corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)},
                l.style.color.Faded(opacity), {.isOpaque = false, .isFullSize = true});
  }
}
