#include "game/levels/hat_boxes/LivedIn.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/grids/GridObject.h"

REGISTER_COMPONENT(LivedIn)

void LivedIn::Update() {
  auto* animator = object().Get<Animator>();
  const auto* box = object().Get<GridObject>();
  if (!animator || !box) return;
  const Grid::Objects above = box->InsideCell() ? box->grid->GetObjectsAbove(box->occupiedCell) : Grid::Objects();
  animator->SetBool(coveredKey, !above.empty());
  const bool isWatching = GameCursor::Input() && GameCursor::Input()->isHoldingDragObject;
  const bool canThrow = above.size() == 1 && !above[0]->isBeingMoved() && !isWatching;
  m_bears = canThrow ? m_bears + TheClock.frame : 0;
  if (m_bears > patience) ThrowOff(*above[0]);
}

void LivedIn::ThrowOff(GridObject& block) {
  Grid& grid = *block.grid;
  const int from = block.occupiedCell->xPos;
  auto effort = [&](int column) {  // height counts first
    return static_cast<int>(grid.GetObjectsInColumn(column, false).size()) * grid.numCellsX + std::abs(column - from);
  };
  int to = from == 0 ? 1 : 0;
  for (int column = 0; column < grid.numCellsX; ++column)
    if (column != from && effort(column) < effort(to)) to = column;
  const Vec2 above = grid.CellPosition(*grid.GetCellAtIndex(grid.GetCellIndex(to, grid.numCellsY - 1)));
  block.ReleaseFromCells();
  block.SlideTo(Vec3(above));
}
