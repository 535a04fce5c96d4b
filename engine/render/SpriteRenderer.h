#pragma once
#include "engine/render/Renderer.h"
#include "engine/render/SpriteShape.h"

// Shows a sprite in the world.
class SpriteRenderer : public Renderer {
 public:
  Asset<Sprite> sprite;  // may be empty
  Color color;           // multiplies the picture's
  bool flipX = false, flipY = false;
  DrawMode drawMode = DrawMode::Simple;
  Vec2 size;    // units, unless it is simple; left at 0 it is the sprite's own
  Vec2 offset;  // how far an endless picture has slid to the left and down, as a part of its size
  SETTINGS(Renderer, sprite, color, flipX, flipY, drawMode, size, offset)

  void Draw(Painter& painter, const Surroundings& around) const override {
    DrawShape(painter, around.place, color.Faded(around.opacity));
  }
  void DrawShape(Painter& painter, const Affine& place, Color ink) const;  // once more, elsewhere and in another colour
  Rect AreaAt(const Affine& place) const override;
  Vec2 PixelAt(Vec2 point) const;  // of its simple picture, from the lower left, under that point of the world
  void Prepare() const;            // begins to read the sprite's pixels; also of a template that will soon be used

 protected:
  void Created() override { Prepare(); }

 private:
  Rect Area() const;  // in its own plane, before it is flipped
  Affine Flipped(const Affine& place) const;
};
