#include "game/behaviours/scenery/Scatter.h"

#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(Scatter)

void Scatter::ScatterObjects() {
  if (scatterObjects.empty()) return;
  const Affine field = object().Flat();
  const Vec2 cell = fieldSize / Vec2{static_cast<float>(numCells.x), static_cast<float>(numCells.y)};
  const Vec2 reach = cell * 0.5f;
  for (int y = 0; y < numCells.y; ++y)
    for (int x = 0; x < numCells.x; ++x) {
      const Template& original = Extensions::RandomElement(TheRandom, scatterObjects);
      const Vec2 corner = field(cell * Vec2{static_cast<float>(x), static_cast<float>(y)} - fieldSize * 0.5f);
      const float right = TheRandom.Float(-reach.x, reach.x);
      const Vec2 place = corner + Vec2{right, TheRandom.Float(-reach.y, reach.y)};
      const float scale = Extensions::RandomRange(TheRandom, scaleVariation);
      if (original) InstantiateAt(*original, place, 0, &object())->SetLocalScale(Vec2{scale, scale});
    }
}
