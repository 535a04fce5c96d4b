/*
 * Fits the mask's picture to the element's rectangle by stretching the place it is listed with,
 * not the picture.
 */
#include "engine/ui/ImageMask.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(ImageMask)

void ImageMask::Show(DrawOrder& list, const Surroundings& around) const {
  RectTransform* rect = object().Get<RectTransform>();
  if (!sprite || !rect) return;
  Rect from = sprite->Bounds(), to = rect->Area();
  Vec2 scale = to.Size() / from.Size();
  Surroundings stretched = around;
  // Bounds from -1 to 1 in an area from 0 to 200 give scale 100 and shift 100.
  stretched.place = around.place * Affine{{scale.x, 0}, {0, scale.y}, to.min - from.min * scale};
  list.Add(*this, stretched);
}
