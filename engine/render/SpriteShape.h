#pragma once
#include "engine/core/Settings.h"
#include "engine/maths/Geometry.h"

class Painter;
class Sprite;

// Sliced keeps the border's shape and stretches what lies inside it; tiled repeats that instead. Endless shows a part
// of a picture that goes on for ever.
ENUM(DrawMode, Simple, Sliced, Tiled, Endless)

struct SpriteLook {
  Rect area;  // where the whole picture goes, empty margins included
  Color color = {};
  DrawMode mode = DrawMode::Simple;
  float unitsPerPixel = 0;  // size of borders and tiles; 0: the sprite's own
  Vec2 offset = {};         // endless: where in the picture the area's lower left corner lies, as a part of its size
};

// The one place that turns a sprite into shapes, for the world and the interface alike.
void PaintSprite(Painter& painter, const Affine& place, const Sprite& sprite, const SpriteLook& look);
