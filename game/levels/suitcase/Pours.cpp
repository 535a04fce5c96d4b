#include "game/levels/suitcase/Pours.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/grids/GridPuzzle.h"

REGISTER_COMPONENT(Pours)

// It lies on nothing that is packed, and looks where there might be room.
void Pours::LeaveIfTight(GridObject& cat) {
  const bool rests = cat.IsAtRest();
  if (!rests || !into->gridContainer->Need<Collider>().Contains(cat.object().Position().xy())) return;
  cat.SlideTo(cat.initialObjectPos);
  object().Need<Animator>().SetTrigger("Beckon");
}

void Pours::Show(int shape) {
  object().Need<Animator>().SetInteger("Shape", shape);
  object().Need<SpriteRenderer>().flipX = shape != 0 && m_isMirrored;
}

void Pours::PhysicsStep() {
  constexpr float reach = 1.7f, reachCurledUp = 0.6f;  // from its middle to that of the corner
  auto& cat = object().Need<GridObject>();
  if (cat.InsideCell()) {
    const bool isOnTheLeft = object().LocalPosition().x < tail->LocalPosition().x;
    tail->SetLocalScale({isOnTheLeft ? -1.0f : 1.0f, 1, 1});
    return Show(m_shape);
  }
  if (!cat.isBeingHeld) {
    Show(0);
    return LeaveIfTight(cat);
  }
  Grid& grid = *into->grid;
  const Grid::Cells gap = grid.GetEmptyCells();
  constexpr int size = 4;
  int left = grid.numCellsX, low = grid.numCellsY;
  for (const Grid::Cell* cell : gap) left = std::min(left, cell->xPos), low = std::min(low, cell->yPos);
  auto has = [&](int x, int y) {
    return std::ranges::any_of(gap,
                               [&](const Grid::Cell* cell) { return cell->xPos == left + x && cell->yPos == low + y; });
  };
  auto isColumn = [&](int x) { return has(x, 0) && has(x, 1) && has(x, 2); };
  const bool isAbove = has(0, 2) && has(1, 2), isBelow = has(0, 0) && has(1, 0);
  m_isMirrored = isColumn(1);
  const bool fits = gap.size() == size && (isColumn(0) || m_isMirrored) && (isAbove || isBelow);
  m_shape = !fits ? 0 : isAbove ? 1 : 2;
  cat.cellUnits = fits ? Vec2Int{2, 3} : Vec2Int{2, 2};
  cat.shareCells = fits;  // the corner's other two cells
  cat.onlyCell = fits ? grid.GetCellIndex(left, low) : -1;
  cat.cellDetectDistance = fits ? reach : reachCurledUp;
  Show(fits && cat.DistanceToNearestCell() < reach ? m_shape : 0);
}
