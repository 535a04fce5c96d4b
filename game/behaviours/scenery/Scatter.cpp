#include "game/behaviours/scenery/Scatter.h"

#include "game/helpers/Extensions.h"
#include "game/mechanics/grids/Grid.h"

REGISTER_COMPONENT(Scatter)

void Scatter::ScatterObjects() {
  if (scatterObjects.empty()) return;
  const Grid grid({fieldSize.x, fieldSize.y, numCells.x, numCells.y}, &object());
  const Vec2 reach = grid.CellSize() * 0.5f;
  for (const Grid::Cell& cell : grid.cells) {
    const Template& original = Extensions::RandomElement(TheRandom, scatterObjects);
    const float x = TheRandom.Float(-reach.x, reach.x);
    const Vec2 place = grid.BottomLeftCornerOfCell(cell) + Vec2{x, TheRandom.Float(-reach.y, reach.y)};
    const float scale = Extensions::RandomRange(TheRandom, scaleVariation);
    if (original) InstantiateAt(*original, place, 0, &object())->SetLocalScale(Vec2{scale, scale});
  }
}
