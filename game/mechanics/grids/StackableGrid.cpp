#include "game/mechanics/grids/StackableGrid.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Search.h"

REGISTER_COMPONENT(StackableGrid)

static void AddNew(StackableGrid::Column& column, const auto& blocks) {
  for (GridObject* block : blocks)
    if (block && !Helpers::Contains(column, block)) column.push_back(block);
}

bool StackableGrid::BlocksFall() const {
  return stackedObjectBehaviour == Behaviour::ColumnBlocksFall || stackedObjectBehaviour == Behaviour::InsertIntoColumn;
}

// ---- What stands where

StackableGrid::Column StackableGrid::GetObjectsInBlock(int rowBlockIndex) const {
  Column block;
  for (int row = 0; row <= rowBlockIndex; ++row) AddNew(block, grid->GetObjectsInRow(row, false));
  return block;
}

StackableGrid::Column StackableGrid::GetSupportingObjects() const {
  Column supporting;
  for (const GridObject* block : gridObjects) {
    const Grid::Cell* below = block && block->InsideCell() ? grid->GetCellBelow(*block->occupiedCell) : nullptr;
    AddNew(supporting, Grid::ObjectsIn(grid->GetCellGroup(below, block ? block->cellUnits.x : 0, 1)));
  }
  return supporting;
}

StackableGrid::Column StackableGrid::GetObjectsAbovePosition(Vec2 position, bool excludeHeld) const {
  Column above = Helpers::GetObjectsInDirectionWithComponent<GridObject>(position, {0, 1});
  std::erase_if(above, [&](const GridObject* block) {
    return !Helpers::Contains(gridObjects, block) || (excludeHeld && block->isBeingHeld);
  });
  return above;
}

StackableGrid::Column StackableGrid::GetObjectsAboveCell(const Grid::Cell& cell) const {
  if (grid->IsTopRowCell(&cell)) return GetObjectsAbovePosition(grid->CellPosition(cell), true);
  Column above;
  for (const Grid::Cell* other : grid->GetCellsAbove(&cell)) {
    if (!other->Occupied()) continue;
    if (grid->IsTopRowCell(other)) AddNew(above, GetObjectsAbovePosition(grid->CellPosition(*other), true));
    else AddNew(above, other->containedObjects);
  }
  return above;
}

// One without a cell may stand above the grid, on a full column. Else it lies beside the grid and bears nothing.
StackableGrid::Column StackableGrid::GetObjectsOn(const GridObject& block) const {
  if (block.InsideCell()) return GetObjectsAboveCell(*block.occupiedCell);
  const Vec2 place = block.object().Position().xy();
  const Grid::Cell& below = *block.NearestCell();
  const bool isInColumn = std::abs(place.x - grid->CellPosition(below).x) < grid->CellSize().x / 2;
  const bool isOnGrid = isInColumn && grid->IsTopRowCell(&below) && below.Occupied();
  return isOnGrid ? GetObjectsAbovePosition(place, true) : Column();
}

// ---- Stacks

std::vector<Grid::Cell> StackableGrid::GetStackCells(const Column& stack, const Grid::Cell& stackBaseCell) const {
  std::vector<Grid::Cell> stackCells;
  int row = stackBaseCell.yPos;
  for (const GridObject* block : stack) {
    stackCells.push_back(
        {.index = stackBaseCell.xPos + row * grid->numCellsX, .xPos = stackBaseCell.xPos, .yPos = row});
    row += block->cellUnits.y;
  }
  return stackCells;
}

void StackableGrid::SnapStack(const Column& stack, const Grid::Cell& stackBaseCell) {
  const std::vector<Grid::Cell> stackCells = GetStackCells(stack, stackBaseCell);
  for (std::size_t i = 0; i < stack.size(); ++i) {
    GridObject& block = *stack[i];
    if (i == 0 && stackedObjectBehaviour == Behaviour::MoveColumnAsStack && block.IsSnapping()) continue;
    Nest(block);
    if (block.Snappable()) {
      block.Snap(stackCells[i], true);
    } else {
      block.ReleaseFromCells();
      block.SetOccupiedCell(&stackCells[i]);
    }
  }
}

// A wide one may still rest on another column, and bears what lies on it.
bool StackableGrid::RestsBeside(const GridObject& block, const Grid::Cell& emptyCell) const {
  const Grid::Cell* below = block.InsideCell() ? grid->GetCellBelow(*block.occupiedCell) : nullptr;
  return std::ranges::any_of(grid->GetCellGroup(below, block.cellUnits.x, 1),
                             [&](const Grid::Cell* cell) { return cell->xPos != emptyCell.xPos && cell->Occupied(); });
}

void StackableGrid::DropUnsupportedBlocks(const Grid::Cell& emptyCell) {
  int row = emptyCell.yPos;
  for (GridObject* block : GetObjectsAboveCell(emptyCell)) {
    if (RestsBeside(*block, emptyCell)) return;
    const int left = block->InsideCell() ? block->occupiedCell->xPos : emptyCell.xPos;
    SnapStack({block}, {.xPos = left, .yPos = row});
    row += block->cellUnits.y;
    for (int column = left; column < left + block->cellUnits.x; ++column) {  // what stood on its other side
      const Grid::Cell* above = grid->GetCellAtIndex(grid->GetCellIndex(column, row));
      if (above && column != emptyCell.xPos) DropUnsupportedBlocks(*above);
    }
  }
}

void StackableGrid::DropWhatStoodOn(const GridObject& gone, const Grid::Cell& left) {
  for (const Grid::Cell* cell : grid->GetCellGroup(&left, gone.cellUnits.x, 1)) DropUnsupportedBlocks(*cell);
}

// It stood above the grid. Those that stood on it close the gap to the column below.
void StackableGrid::DropUnsupportedOOBBlocks(const GridObject& oobGridObj) {
  const Column above = GetObjectsOn(oobGridObj);
  if (above.empty()) return;
  GridObject* below = oobGridObj.NearestCell()->containedObjects[0];
  Column stack{below};
  AddNew(stack, above);
  SnapStack(stack, *below->occupiedCell);
}

void StackableGrid::InsertObjectIntoColumn(GridObject& gridObj) {
  GridObject* occupant = gridObj.NearestCell()->containedObjects[0];
  const Grid::Cell& cell = *occupant->occupiedCell;  // of a high one the lowest, or a gap would stay
  Column stack{&gridObj, occupant};
  AddNew(stack, GetObjectsAboveCell(cell));
  SnapStack(stack, cell);
}

// ---- What may go where

void StackableGrid::Sway(const Grid::Cells& column) {
  if (TheTweens.IsRunning(m_sway)) return;
  float turn = 4;
  for (GridObject* block : Grid::ObjectsIn(column)) {
    if (!block || !block->IsAtRest()) continue;
    m_sway = TheTweens.TurnBy(block->object(), turn = -1.2f * turn, 0.9f, {.ease = Ease::Punch});
    if (block->objectSFX) block->objectSFX->Collide();
  }
}

void StackableGrid::OnInitGridObject(GridObject& gridObj) {
  GridPuzzle::OnInitGridObject(gridObj);
  if (stackedObjectBehaviour == Behaviour::InsertIntoColumn) gridObj.snapToEmptyOnDrop = true;
  else if (stackedObjectBehaviour != Behaviour::MoveColumnAsStack) return;
  if (gridObj.cellUnits.x > 1) LogError(gridObj.object().name + " is too wide to be moved with a single column");
}

void StackableGrid::RefreshGrid() {
  GridPuzzle::RefreshGrid();
  if (stackedObjectBehaviour == Behaviour::DeactivateObjectsInStack) DeactivateSupportingObjects();
}

void StackableGrid::DeactivateSupportingObjects() {
  const Column supporting = GetSupportingObjects();
  for (GridObject* block : std::vector(gridObjects))
    if (block && block->collider) block->SetInteractable(!Helpers::Contains(supporting, block));
}

Grid::Cell* StackableGrid::ObjectIsInAvailableCell(GridObject& gridObj, const Grid::Cells& cellGroup) {
  const bool rides = m_activeStack && m_activeStack->Contains(&gridObj) && m_activeStack->BaseObject() != &gridObj;
  if (rides || !grid->CellGroupIsStackable(cellGroup)) return nullptr;
  return GridPuzzle::ObjectIsInAvailableCell(gridObj, cellGroup);
}

bool StackableGrid::ObjectCanFitInEmptyCell(const Grid::Cell& cell, const GridObject& gridObj) {
  return GridPuzzle::ObjectCanFitInEmptyCell(cell, gridObj) &&
         grid->CellGroupIsStackable(gridObj.GetObjectCellGroup(&cell));
}

void StackableGrid::ObjectDroppedOutsideCell(GridObject& gridObj) {
  const Grid::Cell* nearest = gridObj.NearestCell();
  if (stackedObjectBehaviour == Behaviour::InsertIntoColumn && nearest->Occupied())
    return InsertObjectIntoColumn(gridObj);
  if (!gridObj.snapToEmptyOnDrop || !FallOntoColumn(gridObj)) GridPuzzle::ObjectDroppedOutsideCell(gridObj);
}

bool StackableGrid::FallOntoColumn(GridObject& gridObj) {
  const Grid::Cell* nearest = gridObj.NearestCell();
  const Grid::Cells column = grid->GetCellsInColumn(nearest);
  for (const Grid::Cell* cell : column) {
    if (!ObjectCanFitInEmptyCell(*cell, gridObj)) continue;
    Nest(gridObj);
    gridObj.Snap(*cell, true);
    return true;
  }
  if (std::abs(gridObj.objectPos.x - grid->CellPosition(*nearest).x) < grid->CellSize().x / 2) Sway(column);
  return false;
}

// ---- What the hand does

void StackableGrid::Enabled() {
  GridPuzzle::Enabled();
  if (stackedObjectBehaviour == Behaviour::DeactivateObjectsInStack)
    GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &StackableGrid::Pressed);
}

void StackableGrid::Pressed(GameEventData& data) {
  for (const GridObject* block : GetSupportingObjects()) {
    if (!block->collider || !block->collider->Contains(data.Position)) continue;
    Grid::Cells pressed = grid->GetCellsAbove(block->occupiedCell);
    pressed.insert(pressed.begin(), block->occupiedCell);
    return Sway(pressed);
  }
}

void StackableGrid::OnPickupGridObject(GridObject& gridObj) {
  GridPuzzle::OnPickupGridObject(gridObj);
  gridObj.ResetAllowOffscreen();  // which it has from a column that it was carried in
  if (stackedObjectBehaviour == Behaviour::MoveColumnAsStack) return PickupObjectsInColumnAsStack(gridObj);
  if (!BlocksFall()) return;
  if (!gridObj.InsideCell()) return DropUnsupportedOOBBlocks(gridObj);  // it stood above the grid
  if (gridObj.snapEvent == GridObject::SnapType::Hover) return;         // it leaves its cell later
  const Grid::Cell& left = *gridObj.occupiedCell;
  gridObj.ReleaseFromCells();
  DropWhatStoodOn(gridObj, left);
}

void StackableGrid::OnMovingGridObject(GridObject& gridObj) {
  GridPuzzle::OnMovingGridObject(gridObj);
  if (m_activeStack) m_activeStack->PositionStackObjects();
}

void StackableGrid::OnSnappedGridObject(GridObject& gridObj) {
  GridPuzzle::OnSnappedGridObject(gridObj);
  if (stackedObjectBehaviour == Behaviour::MoveColumnAsStack && !gridObj.isBeingHeld)
    UpdateSolvedCondition();  // riders arrive after the drop
}

void StackableGrid::OnObjectExitCell(GridObject& gridObj, Grid::Cell& exitedCell) {
  GridPuzzle::OnObjectExitCell(gridObj, exitedCell);
  if (BlocksFall()) DropWhatStoodOn(gridObj, exitedCell);
}

void StackableGrid::OnDropGridObject(GridObject& gridObj) {
  GridPuzzle::OnDropGridObject(gridObj);
  if (m_activeStack) DroppedActiveStack();
}

// ---- A column in the hand

void StackableGrid::PickupObjectsInColumnAsStack(GridObject& baseObj) {
  m_liftedFrom = grid->GetCellIndex(baseObj.occupiedCell);
  Column column{&baseObj};
  AddNew(column, GetObjectsOn(baseObj));
  m_activeStack.emplace(ObjectStack::Objects(column.begin(), column.end()));
  for (GridObject* block : column) block->ReleaseFromCells();
}

// Where its base finds no cell, the column goes back; when that place has been taken, each block falls by itself.
void StackableGrid::DroppedActiveStack() {
  Column column;
  for (DragObjectBase* block : m_activeStack->StackObjects)
    if (auto* rider = dynamic_cast<GridObject*>(block)) column.push_back(rider);
  m_activeStack.reset();
  if (column.empty()) return;
  GridObject& base = *column.front();
  const Grid::Cell* cell = base.InsideCell() ? base.occupiedCell : grid->GetCellAtIndex(m_liftedFrom);
  if (base.InsideCell() || (cell && ObjectCanFitInEmptyCell(*cell, base))) return SnapStack(column, *cell);
  for (GridObject* rider : column) {
    if (rider == &base) continue;
    rider->ResetCollisionLayer();
    rider->ResetAllowOffscreen();
    rider->DropObject(false);
  }
}
