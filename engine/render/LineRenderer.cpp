#include "engine/render/LineRenderer.h"

#include <array>
#include <cmath>

#include "engine/render/Painter.h"

REGISTER_COMPONENT(LineRenderer)

// Here the spot counts across the line from -1 to 1, and beyond its ends likewise.
static const Shader s_ink("Ink", "", R"(
    float away = length(spot), pixel = length(vec2(dFdx(away), dFdy(away)));
    return tint * clamp((1.0 - away) / max(pixel, 1e-6) + 0.5, 0.0, 1.0);)");

std::vector<LineRenderer::Rib> LineRenderer::Ribs(const Affine& place) const {
  std::vector<Vec2> line;
  for (Vec3 point : points) {
    const Vec2 at = worldSpace ? point.xy() : place(point.xy());
    if (line.empty() || !(line.back() == at)) line.push_back(at);  // a stretch without length has no direction
  }
  if (line.size() < 2) return {};
  const float scale = worldSpace ? 1 : std::sqrt(std::abs(place.Area()));
  auto direction = [&](std::size_t from) { return Unit(line[from + 1] - line[from]); };
  std::vector<Rib> ribs;
  for (std::size_t i = 0; i < line.size(); ++i) {
    const Vec2 before = direction(i > 0 ? i - 1 : 0), after = direction(i + 1 < line.size() ? i : i - 1);
    const Vec2 middle = Unit(before + after);
    const float along = static_cast<float>(i) / static_cast<float>(line.size() - 1);
    const float width = Lerp(startWidth, endWidth, along) * scale;
    auto add = [&](Vec2 heading, float longer) {
      ribs.push_back({line[i], Vec2{-heading.y, heading.x} * (width / 2 * longer), width});
    };
    constexpr float sharp = 0.3f;
    if (!sprite && Vec2::Dot(before, after) < sharp) add(before, 1), add(after, 1);  // ink goes round the corner
    else add(middle, 1 / std::max(0.4f, Vec2::Dot(middle, after)));                  // others keep the line's width
  }
  return ribs;
}

Rect LineRenderer::AreaAt(const Affine& place) const {
  Rect area{place.at, place.at};
  for (bool isFirst = true; const Rib& rib : Ribs(place)) {
    const Rect around = Rect{rib.at, rib.at}.Grown(Length(rib.half));
    area = std::exchange(isFirst, false) ? around : Joined(area, around);
  }
  return area;
}

LineRenderer::Rib LineRenderer::Between(const Rib& a, const Rib& b, float part) {
  return {Lerp(a.at, b.at, part), Lerp(a.half, b.half, part), Lerp(a.width, b.width, part)};
}

void LineRenderer::Draw(Painter& painter, const Surroundings& around) const {
  const std::vector<Rib> ribs = Ribs(around.place);
  if (ribs.empty()) return;
  if (sprite) DrawPictures(painter, ribs, color.Faded(around.opacity));
  else DrawInk(painter, ribs, color.Faded(around.opacity));
}

void LineRenderer::DrawInk(Painter& painter, const std::vector<Rib>& ribs, Color ink) const {
  static const Material smooth(s_ink);
  if (!material) painter.Use(&smooth);
  // `x` is how far beyond the line's end, in half widths; `reach` leaves a pixel on each side, in which the ink ends.
  auto corner = [](const Rib& rib, float side, float x, float reach) {
    const Vec2 along = Vec2{rib.half.y, -rib.half.x} * (x * reach);
    return Painter::Corner{rib.at + along + rib.half * (side * reach), {{x * reach, side * reach}, {}}};
  };
  const float pixel = 1 / painter.View().pixelsPerUnit;
  auto stretch = [&](const Rib& a, float xOfA, const Rib& b, float xOfB) {
    const float reach = 1 + 2 * pixel / std::max(std::min(a.width, b.width), pixel);
    painter.Fan(std::array{corner(a, -1, xOfA, reach), corner(b, -1, xOfB, reach), corner(b, 1, xOfB, reach),
                           corner(a, 1, xOfA, reach)},
                ink);
  };
  stretch(ribs.front(), -1, ribs.front(), 0);
  const float piece = startWidth == endWidth ? 1 : 1 / 16.0f;  // in a tapering one the edge is only nearly right
  for (std::size_t i = 0; i + 1 < ribs.size(); ++i) {
    if (ribs[i].at == ribs[i + 1].at) {
      stretch(ribs[i], 0, ribs[i], 1);
      stretch(ribs[i + 1], -1, ribs[i + 1], 0);
      continue;
    }
    for (float at = 0; at < 1; at += piece)
      stretch(Between(ribs[i], ribs[i + 1], at), 0, Between(ribs[i], ribs[i + 1], at + piece), 0);
  }
  stretch(ribs.back(), 0, ribs.back(), 1);
}

void LineRenderer::DrawPictures(Painter& painter, const std::vector<Rib>& ribs, Color ink) const {
  const SpritePlace* found = painter.sprites.Find(*sprite);
  if (!found) return;
  const Vec2 size = found->size;
  const Rect part{found->ink.min / size, found->ink.max / size};  // of the picture: the rest is empty
  float whole = 0;
  for (std::size_t i = 0; i + 1 < ribs.size(); ++i) whole += Length(ribs[i + 1].at - ribs[i].at);
  const float own = size.x / size.y * (ribs.front().width + ribs.back().width) / 2;
  const float perUnit = repeats > 0 ? repeats / whole : 1 / std::max(own, 0.01f);

  // Lengths are counted in pictures.
  float start = 0, end = 0;
  for (std::size_t i = 0; i + 1 < ribs.size(); ++i, start = end) {
    end = start + Length(ribs[i + 1].at - ribs[i].at) * perUnit;
    auto corner = [&](float along, float across, float first) {
      const Rib rib = Between(ribs[i], ribs[i + 1], (first + along - start) / (end - start));
      return Painter::Corner{rib.at + rib.half * (2 * across - 1), found->OnTexture(size * Vec2{along, across})};
    };
    for (float first = std::floor(start); first < end; ++first) {
      const float from = std::max(start - first, part.min.x), to = std::min(end - first, part.max.x);
      if (from >= to) continue;
      painter.Fan(*found->texture,
                  std::array{corner(from, part.min.y, first), corner(to, part.min.y, first),
                             corner(to, part.max.y, first), corner(from, part.max.y, first)},
                  ink);
    }
  }
}
