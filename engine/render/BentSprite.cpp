#include "engine/render/BentSprite.h"

#include <algorithm>

#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpritePages.h"

REGISTER_COMPONENT(BentSprite)

float BentSprite::BendAt(float height) const {
  const float step = Clamp01(height) * static_cast<float>(bend.size() - 1);
  const std::size_t below = static_cast<std::size_t>(step), above = std::min(below + 1, bend.size() - 1);
  return Lerp(bend[below], bend[above], step - static_cast<float>(below));
}

Rect BentSprite::AreaAt(const Affine& place) const {
  if (!sprite || bend.empty()) return SpriteRenderer::AreaAt(place);
  const auto [least, most] = std::minmax_element(bend.begin(), bend.end());
  const float width = sprite->Bounds().Size().x;
  auto moved = [&](float by) { return SpriteRenderer::AreaAt({place.x, place.y, place({by * width, 0})}); };
  return Joined(moved(*least), moved(*most));
}

void BentSprite::Draw(Painter& painter, const Surroundings& around) const {
  const SpritePlace* found = sprite && !bend.empty() ? painter.sprites.Find(*sprite) : nullptr;
  if (!found) return SpriteRenderer::Draw(painter, around);
  const Rect area = sprite->Bounds();
  const Vec2 scale = area.Size() / sprite->size, mirror{flipX ? -1.0f : 1.0f, flipY ? -1.0f : 1.0f};
  auto corner = [&](Vec2 pixel) {
    const Vec2 moved = area.min + pixel * scale + Vec2{BendAt(pixel.y / sprite->size.y) * area.Size().x, 0};
    return Painter::Corner{around.place(moved * mirror), found->OnTexture(pixel)};
  };
  const auto& [min, max] = found->ink;
  const int rows = static_cast<int>(bend.size()) - 1;
  for (int row = 0; row < rows; ++row) {
    const float low = Lerp(min.y, max.y, static_cast<float>(row) / static_cast<float>(rows));
    const float high = Lerp(min.y, max.y, static_cast<float>(row + 1) / static_cast<float>(rows));
    const Painter::Corner corners[] = {corner({min.x, low}), corner({max.x, low}), corner({max.x, high}),
                                       corner({min.x, high})};
    painter.Fan(*found->texture, corners, color.Faded(around.opacity));
  }
}
