#include "game/levels/chocolate_box/GridPuzzleRandomizerData.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "game/layouts/LevelRandomizer.h"

REGISTER_COMPONENT(GridPuzzleLayoutGenerator)
REGISTER_COMPONENT(GridPuzzleRandomizerData)

float GridPuzzleLayoutGenerator::GetWorldGridMargin() const {
  return static_cast<float>(GridBorderSize) / Canvas::kPixelsPerUnit;
}

Vec2 GridPuzzleRandomizerData::GridSize() const {
  constexpr Vec2 view = LevelRandomizer::wholeView;
  const float margins = 2 * GridLayoutGenerator->GetWorldGridMargin();
  const float width = view.x - margins, height = width / gridAspect.x * gridAspect.y - margins;
  if (height <= view.y) return {width, height};
  const float highest = view.y - margins;
  return {gridAspect.x * (highest / gridAspect.y) - margins, highest};
}
