#pragma once
#include "engine/core/SceneObject.h"

// Strews copies of templates over a field when it starts, one for each cell of a grid: leaves on a lawn, crumbs.
class Scatter : public Component {
 public:
  Vec2 fieldSize;          // around its object
  Vec2Int numCells{1, 1};  // columns and rows
  std::vector<Template> scatterObjects;
  Vec2 scaleVariation{1, 1};  // the least and the most
  SETTINGS(Component, fieldSize, numCells, scatterObjects, scaleVariation)

  void ScatterObjects();  // the order of its draws is part of what a seed gives

 protected:
  void Started() override { ScatterObjects(); }
};
