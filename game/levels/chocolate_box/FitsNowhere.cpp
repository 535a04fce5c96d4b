#include "game/levels/chocolate_box/FitsNowhere.h"

#include "engine/core/SceneObject.h"
#include "game/mechanics/grids/GridPuzzle.h"

REGISTER_COMPONENT(FitsNowhere)

const GridObject* FitsNowhere::LeftOver() const {
  constexpr int few = 2;
  const GridObject* left = nullptr;
  int count = 0;
  for (const GridObject* block : box->gridObjects) {
    if (block->InsideCell()) continue;
    if (++count > few || !block->IsAtRest() || box->GetNearestEmptyCellForObject(*block)) return nullptr;
    left = block;
  }
  return left;
}

void FitsNowhere::Show() {
  if (const GridObject* left = LeftOver()) gap->SetPosition(left->object().Position());
}
