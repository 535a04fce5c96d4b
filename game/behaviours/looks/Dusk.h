#pragma once
#include "engine/render/Renderer.h"

class Sprite;

// Lies over all that is behind it, walls and things alike, except where lamps shine.
class Dusk : public Renderer {
 public:
  Asset<Sprite> grain;  // at the edges of the light
  SETTINGS(Renderer, grain)

  void Show(DrawOrder& list, const Surroundings& around) const override;
  void Draw(Painter& painter, const Surroundings& around) const override;
  Rect AreaAt(const Affine& place) const override { return {place.at, place.at}; }
};
