#include "engine/render/LineRenderer.h"

#include <array>
#include <cmath>

#include "engine/render/Painter.h"

REGISTER_COMPONENT(LineRenderer)

// A white disc with smooth edges: its middle column is the line's profile, its halves are the ends.
static const Asset<Sprite>& Ink() {
  static const Asset<Sprite> ink = [] {
    constexpr int size = 64;
    Pixels disc(size, size);
    for (int y = 0; y < size; ++y)
      for (int x = 0; x < size; ++x) {
        const float middle = (size - 1) / 2.0f, dx = static_cast<float>(x) - middle,
                    dy = static_cast<float>(y) - middle;
        const float cover = Clamp01(size / 2.0f - std::hypot(dx, dy));
        disc.At(x, y) = 0x01010101u * static_cast<std::uint32_t>(cover * 255 + 0.5f);
      }
    return std::make_shared<const Sprite>("line", std::move(disc));
  }();
  return ink;
}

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
    const float longer = 1 / std::max(0.4f, Vec2::Dot(middle, after));  // corners keep the line's width
    const float along = static_cast<float>(i) / static_cast<float>(line.size() - 1);
    ribs.push_back({line[i], Vec2{-middle.y, middle.x} * (Lerp(startWidth, endWidth, along) / 2 * scale * longer)});
  }
  return ribs;
}

Rect LineRenderer::AreaAt(const Affine& place) const {
  Rect area{place.at, place.at};
  for (bool isFirst = true; const Rib& rib : Ribs(place)) {
    const float reach = Length(rib.half);
    const Rect around{rib.at - Vec2{reach, reach}, rib.at + Vec2{reach, reach}};
    area = isFirst ? around
                   : Rect{{std::min(area.min.x, around.min.x), std::min(area.min.y, around.min.y)},
                          {std::max(area.max.x, around.max.x), std::max(area.max.y, around.max.y)}};
    isFirst = false;
  }
  return area;
}

void LineRenderer::Draw(Painter& painter, const Surroundings& around) const {
  const Sprite& picture = sprite ? *sprite : *Ink();
  const SpritePlace* found = painter.sprites.Find(picture);
  const std::vector<Rib> ribs = Ribs(around.place);
  if (!found || ribs.empty()) return;
  const Color ink = color.Faded(around.opacity);

  // From one rib to another, with the picture's columns from `left` to `right` between them.
  auto stretch = [&](const Rib& a, const Rib& b, float left, float right) {
    const float top = picture.size.y;
    painter.Fan(*found->texture,
                std::array{Painter::Corner{a.at - a.half, found->OnTexture({left, 0})},
                           Painter::Corner{b.at - b.half, found->OnTexture({right, 0})},
                           Painter::Corner{b.at + b.half, found->OnTexture({right, top})},
                           Painter::Corner{a.at + a.half, found->OnTexture({left, top})}},
                ink);
  };
  const float width = picture.size.x, middle = width / 2;
  for (std::size_t i = 0; i + 1 < ribs.size(); ++i) {
    const Rib &a = ribs[i], &b = ribs[i + 1];
    if (!sprite) {
      stretch(a, b, middle, middle);
      continue;
    }
    const float tile = width / picture.size.y * (Length(a.half) + Length(b.half));
    const int count = std::max(1, static_cast<int>(std::lround(Length(b.at - a.at) / std::max(tile, 1e-3f))));
    auto at = [&](int tiles) {
      const float part = static_cast<float>(tiles) / static_cast<float>(count);
      return Rib{Lerp(a.at, b.at, part), Lerp(a.half, b.half, part)};
    };
    for (int tile = 0; tile < count; ++tile) stretch(at(tile), at(tile + 1), 0, width);
  }
  if (sprite) return;
  auto turned = [](const Rib& rib) { return Vec2{rib.half.y, -rib.half.x}; };  // along the line, half its width
  stretch({ribs.front().at - turned(ribs.front()), ribs.front().half}, ribs.front(), 0, middle);
  stretch(ribs.back(), {ribs.back().at + turned(ribs.back()), ribs.back().half}, middle, width);
}
