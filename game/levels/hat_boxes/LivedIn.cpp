#include "game/levels/hat_boxes/LivedIn.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/input/GameCursor.h"
#include "game/levels/hat_boxes/TiedTogether.h"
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
  if (const int column = WhereToThrow(); column >= 0) ThrowOff(*above[0], column);
  else Heave(above);
  m_bears = patience - interval;
}

void LivedIn::Heave(const Grid::Objects& blocks) {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger("Heaves");
  for (const GridObject* block : blocks)
    if (auto* lifted = block->object().Get<Answers>()) lifted->Answer();
}

int LivedIn::WhereToThrow() const {
  const Grid::Objects above = BlocksAbove();
  if (above.size() != 1) return -1;
  Grid& grid = *above[0]->grid;
  const int from = above[0]->occupiedCell->xPos;
  int to = -1, least = 0;
  for (int column = 0; column < grid.numCellsX; ++column) {
    Grid::Objects blocks = grid.GetObjectsInColumn(column, false);
    const int effort = static_cast<int>(blocks.size()) * grid.numCellsX + std::abs(column - from);  // height first
    const bool isFinished = ribbons->IsWhole(blocks);
    blocks.push_back(above[0]);
    if (column == from || isFinished || ribbons->IsWhole(blocks) || (to >= 0 && effort >= least)) continue;
    to = column, least = effort;
  }
  return to;
}

void LivedIn::ThrowOff(GridObject& block, int column) {
  Grid& grid = *block.grid;
  const Vec2 above = grid.CellPosition(*grid.GetCellAtIndex(grid.GetCellIndex(column, grid.numCellsY - 1)));
  block.ReleaseFromCells();
  block.SlideTo(Vec3(above));
}
