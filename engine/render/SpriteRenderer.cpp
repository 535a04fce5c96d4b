#include "engine/render/SpriteRenderer.h"

#include "engine/render/Material.h"
#include "engine/render/Painter.h"
#include "engine/render/SpritePages.h"

REGISTER_COMPONENT(SpriteRenderer)

Rect SpriteRenderer::Area() const {
  if (drawMode == DrawMode::Simple || Same(size, Vec2())) return sprite->Bounds();
  return Rect::Pinned(sprite->pivot, size);
}

Affine SpriteRenderer::Flipped(const Affine& place) const {
  return {flipX ? -place.x : place.x, flipY ? -place.y : place.y, place.at};
}

Rect SpriteRenderer::AreaAt(const Affine& place) const {
  return sprite ? Flipped(place).BoundsOf(Area()) : Rect{place.at, place.at};
}

Vec2 SpriteRenderer::PixelAt(Vec2 point) const {
  if (!sprite) return {};
  const Rect area = Area();
  return (Flipped(object().Flat()).Inverse()(point) - area.min) / area.Size() * sprite->size;
}

void SpriteRenderer::DrawShape(Painter& painter, const Affine& place, Color ink) const {
  if (sprite) PaintSprite(painter, Flipped(place), *sprite, {Area(), ink, drawMode, 0, offset});
}

void SpriteRenderer::Prepare() const {
  if (sprite && Painter::Exists()) Painter::Get().sprites.Prepare(*sprite);
}
