#pragma once
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

class Sprite;

// Lies over all that is behind it, walls and things alike, except where lamps shine. Their light falls off in three
// flat steps, cut as if by hand, and lights that meet become one shape. Its material says how dark it is, and what the
// lamps' light is like; half transparent, it has half fallen.
class Dusk : public Renderer {
 public:
  Dusk();
  Asset<Sprite> grain;     // at the edges of the steps; it has no seams
  float softness = 0.04f;  // how much light, to either side of a step, it takes for its grain
  SETTINGS(Renderer, grain, softness)

  void Show(DrawOrder& list, const Surroundings& around) const override;
  void Draw(Painter& painter, const Surroundings& around) const override;
  Rect AreaAt(const Affine& place) const override { return {place.at, place.at}; }

 private:
  struct Cell {
    float light;  // at its lower left corner, from 0 to 1
    int steps;    // that it lies on, or -1 where one begins
  };
  void Measure(const Rect& view) const;
  int StepsAt(std::initializer_list<float> corners) const;

  mutable Material m_edges;           // of the steps
  mutable std::vector<Cell> m_cells;  // row by row, one more to the right and above than is seen
  mutable int m_left = 0, m_bottom = 0, m_columns = 0, m_rows = 0;
};
