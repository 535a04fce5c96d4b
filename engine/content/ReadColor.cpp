#include "engine/content/ContentValue.h"
#include "engine/content/NamedColor.h"
#include "engine/core/FieldTypes.h"

std::optional<Color> ColorNamed(const std::string& name) {
  static constexpr std::pair<std::string_view, std::uint32_t> inks[] = {
      {"tomato", 0xd8583f},  {"tomato-l", 0xee8e6c}, {"tomato-d", 0xa63b3a}, {"honey", 0xe8a63c},
      {"honey-l", 0xf6cf7d}, {"honey-d", 0xbd7829},  {"fern", 0x6f9b59},     {"fern-l", 0xa9c788},
      {"fern-d", 0x466f4c},  {"lagoon", 0x2f8788},   {"lagoon-l", 0x7fbeb4}, {"lagoon-d", 0x215d67},
      {"plum", 0x7d5b94},    {"plum-l", 0xb398c4},   {"plum-d", 0x553d6c},   {"rose", 0xde8698},
      {"rose-l", 0xf4bec0},  {"rose-d", 0xb45871},   {"denim", 0x4d70a8},    {"denim-l", 0x94b0d7},
      {"denim-d", 0x344b7d}, {"walnut", 0x8b5b3e},   {"walnut-l", 0xbe8c63}, {"walnut-d", 0x5f3c2e},
      {"oat", 0xdbb280},     {"oat-l", 0xedd2a7},    {"oat-d", 0xb28552},    {"steel", 0xa9b3bf},
      {"steel-l", 0xd3dadf}, {"steel-d", 0x76819a},  {"milk", 0xfdf4e3},     {"ink", 0x3b2b40},
      {"mist", 0xcddad6},    {"mist-l", 0xdce6e1},   {"mist-d", 0xb4c5c2},   {"straw", 0xecdfc6},
      {"straw-l", 0xf6ecd8}, {"straw-d", 0xd8c6a4},  {"dusk", 0xd5cddd},     {"dusk-l", 0xe4deea},
      {"dusk-d", 0xbdb2ca},  {"board", 0xdfc9a6},    {"board-l", 0xecdabb},  {"board-d", 0xc3a77f},
      {"sage", 0xc3cec2},    {"blush", 0xe9d0d4},    {"evening", 0x6c567a},  {"bleached", 0xa794b8},
      {"unlit", 0x5f4b70},   {"night", 0x3a4772}};
  for (auto& [ink, rgb] : inks)
    if (name == ink) return Color::Hex(rgb);
  bool isHex = (name.size() == 7 || name.size() == 9) && name[0] == '#' &&
               name.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
  if (!isHex) return {};
  std::uint32_t alpha = name.size() == 9 ? std::stoul(name.substr(7), nullptr, 16) : 255;
  return Color::Hex(std::stoul(name.substr(1, 6), nullptr, 16), static_cast<float>(alpha) / 255);
}

NamedColor::NamedColor(const std::string& name) {
  const std::optional<Color> found = ColorNamed(name);
  if (!found) throw std::runtime_error("its argument is no colour: " + name);
  static_cast<Color&>(*this) = *found;
}

void Read(const ContentValue& from, Color& c) {
  if (!from.json.isString()) return ReadNumbers(from, {&c.r, &c.g, &c.b, &c.a}, 3, "an ink or [r, g, b, a]");
  if (std::optional<Color> named = ColorNamed(from.json.asString())) c = *named;
  else from.Expected("an ink such as \"tomato-l\", \"#d8583f\" or [r, g, b, a]");
}
