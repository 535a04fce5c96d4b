#include "game/levels/hat_boxes/LivedIn.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/behaviours/looks/Answers.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/grids/GridObject.h"

REGISTER_COMPONENT(LivedIn)

Grid::Objects LivedIn::BlocksAbove() const {
  const auto* box = object().Get<GridObject>();
  return box && box->InsideCell() ? box->grid->GetObjectsAbove(box->occupiedCell) : Grid::Objects();
}

void LivedIn::Update() {
  const Grid::Objects above = BlocksAbove();
  if (auto* animator = object().Get<Animator>()) animator->SetBool(coveredKey, !above.empty());
  const bool isWatching = GameCursor::Input() && GameCursor::Input()->isHoldingDragObject;
  const bool isAtRest = std::ranges::none_of(above, [](const GridObject* block) { return block->isBeingMoved(); });
  m_bears = !above.empty() && isAtRest && !isWatching ? m_bears + TheClock.frame : 0;
  if (m_bears < patience) return;
  if (above.size() == 1) ThrowOff(*above[0]);
  else Heave(above);
  m_bears = patience - interval;
}

void LivedIn::Heave(const Grid::Objects& blocks) {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger("Heaves");
  for (const GridObject* block : blocks)
    if (auto* lifted = block->object().Get<Answers>()) lifted->Answer();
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
