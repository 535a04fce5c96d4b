/*
 * Draws a sprite, or a plain white one in its colour, into the rectangle, over a flat shadow if
 * one is set. Draw settles area, colour and scale once and hands them to DrawFilled for the shadow
 * and then for the picture, so both are cut alike. A whole picture goes straight to PaintSprite; a
 * part is either a shorter area or the sprite's outline, cut in its own pixels.
 */
#include "engine/ui/Image.h"

#include "engine/maths/Numbers.h"
#include "engine/maths/Polygon.h"
#include "engine/render/Painter.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpritePages.h"
#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(Image)

static const Sprite& PlainArea() {
  static const Asset<Sprite> plain = [] {
    Pixels white(4, 4);
    std::ranges::fill(white.data, 0xffffffff);
    return std::make_shared<Sprite>("plain area", std::move(white));
  }();
  return *plain;
}

Vec2 Image::NativeSize() const { return sprite ? sprite->Units() * Canvas::kPixelsPerUnit : Vec2(); }

Vec2 Image::PixelAt(Vec2 point) const {
  return sprite ? (object().Flat().Inverse()(point) - Area().min) / Area().Size() * sprite->size : Vec2();
}

// A picture in a rectangle that is lower or narrower than itself gets smaller as a whole: what lies between its borders
// is drawn to be stretched, not squeezed.
float Image::PictureScale(const Sprite& shown) const {
  float scale = Canvas::kPixelsPerUnit / shown.pixelsPerUnit;
  Vec2 fit = Area().Size() / shown.size;
  // At 54 pixels per unit, each pixel of a 100 × 50 sprite would take 2 canvas pixels; in an area
  // of 300 × 60 the height allows only 1.2, which wins.
  return std::min({scale, fit.x, fit.y});
}

void Image::Draw(Painter& painter, const Surroundings& around) const {
  const Sprite& shown = sprite ? *sprite : PlainArea();
  SpriteLook look{Area(), Ink(around), drawMode, PictureScale(shown)};
  if (look.area.IsEmpty() || look.color.a <= 0) return;
  if (shadow > 0) {
    SpriteLook flat = look;
    flat.color = {0, 0, 0, 0.2f * look.color.a};
    Affine place = around.place;
    // The offset goes through place, so the shadow's distance and direction turn and scale with
    // the element.
    place.at = place({shadow, -shadow});
    DrawFilled(painter, place, shown, flat);
  }
  DrawFilled(painter, around.place, shown, look);
}

// ---- Partly filled

void Image::DrawFilled(Painter& painter, const Affine& place, const Sprite& shown, const SpriteLook& look) const {
  if (fillAmount >= 1) return PaintSprite(painter, place, shown, look);
  if (fillAmount <= 0) return;
  if (fillDirection == FillDirection::Across && drawMode != DrawMode::Simple) {
    SpriteLook part = look;  // its end keeps the border's shape
    part.area.max.x = Lerp(look.area.min.x, look.area.max.x, fillAmount);
    return PaintSprite(painter, place, shown, part);
  }
  const SpritePlace* found = painter.sprites.Find(shown);
  if (!found) return;
  auto draw = [&](const std::vector<Vec2>& shape) {
    std::vector<Painter::Corner> corners;
    for (Vec2 pixel : shape) corners.push_back({place(look.area.At(pixel / shown.size)), found->OnTexture(pixel)});
    if (corners.size() > 2) painter.Fan(*found->texture, corners, look.color);
  };
  const std::vector<Vec2>& whole = found->outline;
  if (fillDirection == FillDirection::Across) return draw(CutAlong(whole, {1, 0}, shown.size.x * fillAmount));
  auto cut = [&](const std::vector<Vec2>& shape, Vec2 normal) {  // through the middle
    return CutAlong(shape, normal, Vec2::Dot(normal, shown.size * 0.5f));
  };
  // At 0.25 the hand points right and ahead is down, so what stays of the right half is its upper
  // quarter.
  const Vec2 ahead = HeadingOf(-360 * fillAmount).Turned({1, 0});  // of the hand that goes round
  const std::vector<Vec2> rightHalf = cut(whole, {-1, 0});
  if (fillAmount <= 0.5f) return draw(cut(rightHalf, ahead));
  // Past one half the part is no longer convex, so no single cut gives it: the right half is drawn
  // whole and the left one is cut at the hand.
  draw(rightHalf);
  draw(cut(cut(whole, {1, 0}), ahead));
}
