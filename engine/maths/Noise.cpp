#include "engine/maths/Noise.h"

#include <cmath>

#include "engine/maths/Numbers.h"

// Which way the noise rises at a corner of its grid, as any number of degrees.
static float SlopeAt(std::uint32_t x, std::uint32_t y) {
  std::uint32_t mixed = x * 0x9E3779B1u ^ y * 0x85EBCA77u;
  mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
  return static_cast<float>((mixed ^ mixed >> 12) % 360);
}

float Noise(Vec2 at) {
  const Vec2 corner{std::floor(at.x), std::floor(at.y)}, inside = at - corner;
  const auto x = static_cast<std::uint32_t>(static_cast<int>(corner.x));
  const auto y = static_cast<std::uint32_t>(static_cast<int>(corner.y));
  auto heightFrom = [&](int right, int up) {
    const Vec2 way = inside - Vec2(right, up);
    const Heading slope = HeadingOf(SlopeAt(x + right, y + up));
    return slope.cos * way.x + slope.sin * way.y;
  };
  auto smooth = [](float part) { return part * part * part * (part * (part * 6 - 15) + 10); };
  const float below = Lerp(heightFrom(0, 0), heightFrom(1, 0), smooth(inside.x));
  const float above = Lerp(heightFrom(0, 1), heightFrom(1, 1), smooth(inside.x));
  constexpr float kHighest = 0.70710678f;
  return Clamp01(0.5f + Lerp(below, above, smooth(inside.y)) / (2 * kHighest));
}
