#pragma once
#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

// A line through points, with round ends and corners.
class LineRenderer : public Renderer {
 public:
  std::vector<Vec3> points;  // in the object's own plane, or in the world's
  bool worldSpace = false;
  float startWidth = 0.1f, endWidth = 0.1f;  // units
  Color color;
  Asset<Sprite> sprite;  // drawn along each stretch between two points, again and again; none: plain ink
  SETTINGS(Renderer, points, worldSpace, startWidth, endWidth, color, sprite)

  void Draw(Painter& painter, const Surroundings& around) const override;

 protected:
  Rect AreaAt(const Affine& place) const override;

 private:
  struct Rib {  // across the line, at a point
    Vec2 at, half;
  };
  std::vector<Rib> Ribs(const Affine& place) const;
};
