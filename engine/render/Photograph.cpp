#include "engine/render/Photograph.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Film.h"
#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"

static Pixels Draw(const SceneObject& tree, const Shot& shot, Color background) {
  DrawOrder order(tree);
  order.Rebuild(shot.View());
  Pixels taken;
  Film(shot.pixels).Expose([&] {
    order.Draw(shot, background);
    taken = Painter::Read(shot.pixels);
  });
  return taken;
}

Asset<Sprite> Photograph(const SceneObject& tree, const Rect& area, float pixelsPerUnit, Color background) {
  const Vec2 size = area.Size() * pixelsPerUnit;
  const Shot shot{
      area.Centre(), pixelsPerUnit, {std::max(std::round(size.x), 1.0f), std::max(std::round(size.y), 1.0f)}};
  auto picture = std::make_shared<Sprite>(
      "photograph of " + tree.name, Painter::Exists()
                                        ? Draw(tree, shot, background)
                                        : Pixels(static_cast<int>(shot.pixels.x), static_cast<int>(shot.pixels.y)));
  picture->pixelsPerUnit = pixelsPerUnit;
  return picture;
}
