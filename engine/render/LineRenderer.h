#pragma once
#include "engine/render/Renderer.h"

class Sprite;

// A line through points: in plain ink, with smooth edges and round ends, or a picture that bends along it, such as a
// cord, a belt or a stem.
class LineRenderer : public Renderer {
 public:
  std::vector<Vec3> points;  // in the object's own plane, or in the world's
  bool worldSpace = false;
  float startWidth = 0.1f, endWidth = 0.1f;  // units
  Color color;
  Asset<Sprite> sprite;  // lies along it, as high as the line is wide, again and again; none: plain ink
  float repeats = 0;     // how often on the whole line: stretched once with 1; 0: as its own shape has it
  SETTINGS(Renderer, points, worldSpace, startWidth, endWidth, color, sprite, repeats)

  void Draw(Painter& painter, const Surroundings& around) const override;

 protected:
  Rect AreaAt(const Affine& place) const override;

 private:
  struct Rib {  // across the line, at a point
    Vec2 at, half;
    float width;  // slanted at a corner, the rib is longer
  };
  std::vector<Rib> Ribs(const Affine& place) const;
  static Rib Between(const Rib& a, const Rib& b, float part);
  void DrawInk(Painter& painter, const std::vector<Rib>& ribs, Color ink) const;
  void DrawPictures(Painter& painter, const std::vector<Rib>& ribs, Color ink) const;
};
