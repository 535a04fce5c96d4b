#pragma once
#include "engine/core/Settings.h"
#include "engine/maths/Geometry.h"

class Painter;
class Sprite;

// Sliced keeps the border's shape and stretches what lies inside it; tiled repeats that instead.
ENUM(DrawMode, Simple, Sliced, Tiled)

struct SpriteLook {
  Rect area;  // where the whole picture goes, empty margins included
  Color color = {};
  DrawMode mode = DrawMode::Simple;
  float unitsPerPixel = 0;  // size of borders and tiles; 0: the sprite's own
};

// The one place that turns a sprite into shapes, for the world and the interface alike.
void PaintSprite(Painter& painter, const Affine& place, const Sprite& sprite, const SpriteLook& look);
