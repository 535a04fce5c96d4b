#include "engine/render/SpriteShape.h"

#include <array>
#include <cmath>

#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpritePages.h"

// Draws the piece `from` (in pixels) of the sprite onto `to`, less what is empty.
static void PaintPiece(Painter& painter, const Affine& place, const SpritePlace& sprite, Rect from, Rect to,
                       Color color, Painter::Savings savings) {
  const Rect seen = Common(from, sprite.ink);
  if (seen.IsEmpty() || to.IsEmpty()) return;
  const Vec2 scale = to.Size() / from.Size();
  const Rect target{to.min + (seen.min - from.min) * scale, to.min + (seen.max - from.min) * scale};
  const Vec2 onto[] = {target.min, {target.max.x, target.min.y}, target.max, {target.min.x, target.max.y}};
  const Vec2 of[] = {seen.min, {seen.max.x, seen.min.y}, seen.max, {seen.min.x, seen.max.y}};
  std::array<Painter::Corner, 4> corners;
  for (int i = 0; i < 4; ++i) corners[i] = {place(onto[i]), sprite.OnTexture(of[i])};
  painter.Fan(*sprite.texture, corners, color, savings);
}

namespace {
struct Piece {  // of one axis of a stretched sprite: from the picture, to the world
  float from0, from1, to0, to1;
};
}  // namespace

static std::vector<Piece> Cut(float pixels, float low, float high, float start, float end, float scale, bool isTiled) {
  const float room = (end - start) / std::max((low + high) * scale, 1e-6f);
  const float shrink = std::min(1.0f, room);  // borders meet when there is no room
  const float a = start + low * scale * shrink, b = end - high * scale * shrink;
  std::vector<Piece> pieces{{0, low, start, a}};
  const float inner = pixels - low - high, tile = inner * scale;
  // Whole tiles, each a little longer or shorter.
  const int count = isTiled && tile > 0 ? std::max(1, static_cast<int>(std::lround((b - a) / tile))) : 1;
  for (int i = 0; i < count; ++i) {
    auto at = [&](int tiles) { return a + (b - a) * static_cast<float>(tiles) / static_cast<float>(count); };
    pieces.push_back({low, low + inner, at(i), at(i + 1)});
  }
  pieces.push_back({pixels - high, pixels, b, end});
  return pieces;
}

// Its outermost pixels are left out: there the graphics card mixes in what lies beside the picture, and a seam shows.
static std::vector<Piece> Repeat(float pixels, float start, float end, float scale, float offset) {
  constexpr float rim = 2;
  std::vector<Piece> pieces;
  const float length = pixels * scale;
  auto pixelAt = [&](float way) { return rim + way / length * (pixels - 2 * rim); };
  for (float at = start - (offset - std::floor(offset)) * length; at < end; at += length) {
    const float from = std::max(at, start), to = std::min(at + length, end);
    pieces.push_back({pixelAt(from - at), pixelAt(to - at), from, to});
  }
  return pieces;
}

void PaintSprite(Painter& painter, const Affine& place, const Sprite& sprite, const SpriteLook& look) {
  const SpritePlace* found = painter.sprites.Find(sprite);
  if (!found) return;
  const float pixelsPerUnit = painter.View().pixelsPerUnit;
  auto lengthOnScreen = [&](Vec2 side) { return (std::abs(side.x) + std::abs(side.y)) * pixelsPerUnit; };
  if (look.mode == DrawMode::Simple) {
    const Vec2 scale = look.area.Size() / sprite.size;
    constexpr float fullSize = 0.7071f;  // from here on the graphics card takes the first copy anyway
    const bool isFullSize = std::min(Length(place.x) * scale.x, Length(place.y) * scale.y) * pixelsPerUnit >= fullSize;
    const Painter::Savings savings{found->isOpaque, isFullSize};
    // Cut corners save pixels but cost corners: not worth it for what is tiny on screen.
    if (lengthOnScreen(place.x) * look.area.Size().x < 40)
      return PaintPiece(painter, place, *found, {{0, 0}, sprite.size}, look.area, look.color, savings);
    std::array<Painter::Corner, 8> corners;
    for (std::size_t i = 0; i < found->outline.size(); ++i)
      corners[i] = {place(look.area.min + found->outline[i] * scale), found->OnTexture(found->outline[i])};
    return painter.Fan(*found->texture, {corners.data(), found->outline.size()}, look.color, savings);
  }
  const float scale = look.unitsPerPixel > 0 ? look.unitsPerPixel : 1 / sprite.pixelsPerUnit;
  const auto& [min, max] = look.area;
  auto cut = [&](float pixels, float low, float high, float start, float end, float offset) {
    if (look.mode == DrawMode::Endless) return Repeat(pixels, start, end, scale, offset);
    return Cut(pixels, low, high, start, end, scale, look.mode == DrawMode::Tiled);
  };
  const auto& border = sprite.border;
  const auto columns = cut(sprite.size.x, border.left, border.right, min.x, max.x, look.offset.x);
  for (const Piece& row : cut(sprite.size.y, border.bottom, border.top, min.y, max.y, look.offset.y))
    for (const Piece& column : columns)
      PaintPiece(painter, place, *found, {{column.from0, row.from0}, {column.from1, row.from1}},
                 {{column.to0, row.to0}, {column.to1, row.to1}}, look.color, {});
}
