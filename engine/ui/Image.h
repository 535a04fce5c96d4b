#pragma once
#include "engine/render/SpriteShape.h"
#include "engine/ui/Graphic.h"

ENUM(FillDirection, Across, Around)

// A picture that fills its rectangle.
class Image : public Graphic {
 public:
  Asset<Sprite> sprite;  // none: a plain area of its colour
  DrawMode drawMode = DrawMode::Simple;
  float shadow = 0;      // how far its flat shadow falls, in canvas pixels; 8.6 is what things in the world have
  float fillAmount = 1;  // which part is there: from the left, or around the middle, clockwise from the top
  FillDirection fillDirection = FillDirection::Across;

  SETTINGS(Graphic, sprite, drawMode, shadow, fillAmount, fillDirection)

  Vec2 NativeSize() const;         // that things of the same picture have in the world
  Vec2 PixelAt(Vec2 point) const;  // of its simple picture, from the lower left, under that point of the world
  void Draw(Painter& painter, const Surroundings& around) const override;

 private:
  float PictureScale(const Sprite& shown) const;  // canvas pixels that one of the picture takes
  void DrawFilled(Painter& painter, const Affine& place, const Sprite& shown, const SpriteLook& look) const;
};
