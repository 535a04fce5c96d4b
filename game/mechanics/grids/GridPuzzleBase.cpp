#include "game/mechanics/grids/GridPuzzleBase.h"

#include <algorithm>
#include <utility>

#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(GridPuzzleBase)

void GridPuzzleBase::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(gridObjects, this, &GridPuzzleBase::ObjectPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(gridObjects, this, &GridPuzzleBase::ObjectIsMoving);
  GameEventManager::ListenToOwn<GameEvent_ObjectSnapped>(gridObjects, this, &GridPuzzleBase::ObjectSnapped);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(gridObjects, this, &GridPuzzleBase::ObjectDropped);
}

// ---- Its start

void GridPuzzleBase::Started() {
  SetObjects(gridObjects);
  RegisterObjectController();
  SetupGrid();
  InitGridObjects();
}

void GridPuzzleBase::SetGrid(const GridPuzzleData& gridPuzzleData) {
  grid = std::make_shared<Grid>(gridPuzzleData, gridContainer);
}

void GridPuzzleBase::SetupGrid() {
  if (!(cellSize == Vec2())) {
    gridWidth = cellSize.x * static_cast<float>(numCellsX);
    gridHeight = cellSize.y * static_cast<float>(numCellsY);
  }
  if (!grid) SetGrid({gridWidth, gridHeight, numCellsX, numCellsY});
  if (!boundObjectsToGrid || !gridContainer) return;
  m_gridBounds = gridContainer->Get<BoxCollider>();
  if (!m_gridBounds) m_gridBounds = gridContainer->Add<BoxCollider>();
  m_gridBounds->SetSize({gridWidth, gridHeight});
  gridContainer->SetLayer("Ignore Raycast");
}

void GridPuzzleBase::InitGridObjects() {
  int nextCell = 0;
  for (GridObject* block : std::vector(gridObjects)) {
    if (!block) continue;
    if (block->startCell == -1 && autoLayoutObjectsInGrid) {
      block->startCell = nextCell;
      nextCell += block->cellUnits.x;
    }
    block->InitGrid(grid, {}, grid->GetCellAtIndex(block->startCell));
    if (block->InsideCell()) Nest(*block);
    OnInitGridObject(*block);
  }
  OnGridObjectsInit();
  RefreshGrid();
}

void GridPuzzleBase::OnInitGridObject(GridObject& gridObj) {
  if (m_gridBounds) gridObj.SetDragBounds(m_gridBounds);
  if (gridObjectBehaviour != GridObjectBehaviour::Default) gridObj.snapToEmptyOnDrop = true;
}

void GridPuzzleBase::SetGridObjectsActive(bool active) {
  for (GridObject* block : gridObjects)
    if (block && block->collider) block->collider->SetEnabled(active);
}

void GridPuzzleBase::ClearGridObjects() {
  for (GridObject* block : gridObjects)
    if (block) DestroyAtFrameEnd(&block->object());
  gridObjects.clear();
}

// ---- What the hand does

void GridPuzzleBase::ObjectPickedUp(GridObject& block) {
  if (!grid) return;
  if (!refusesTaken || block.InsideCell() || !LiesOnOthers(block)) block.takenFrom = block.initialObjectPos;
  else block.initialObjectPos = block.takenFrom.value_or(block.originObjectPos);  // it is caught on its way back there
  block.SetPlaced(false);
  block.snapped = false;
  OnPickupGridObject(block);
  if (block.snapEvent == GridObject::SnapType::Hover) return;
  block.ReleaseFromCells();
  Unnest(block);
}

void GridPuzzleBase::ObjectIsMoving(GridObject& block) {
  if (!gridIsActive()) return;
  OnMovingGridObject(block);
  if (block.isBeingHeld) {
    if (block.snapEvent == GridObject::SnapType::Hover) CheckCellAvailability(block);
    ComeBack(block);
    if (gridObjectBehaviour != GridObjectBehaviour::Default) SwapFixedObjects(block);
  } else if (doPassiveDetection && block.isPassive() && !block.IsSliding()) {
    UpdateObjectOccupiedCells(block);
  }
}

void GridPuzzleBase::ObjectSnapped(GridObject& block) {
  if (gridIsActive() && m_madeWay.empty()) OnSnappedGridObject(block);  // they are judged once all lie still
}

// It is judged before it decides whether to fall.
void GridPuzzleBase::ObjectDropped(GridObject& block) {
  if (!gridIsActive()) return;
  ComeBack(block);
  if (gridObjectBehaviour == GridObjectBehaviour::SwapOnDrop && !block.InsideCell()) SwapFixedObjects(block);
  m_madeWay.clear();
  UpdateObjectOccupiedCells(block);
  if (!block.InsideCell()) ObjectDroppedOutsideCell(block);
  else if (block.Snappable() && !block.snapped) block.Snap(*block.occupiedCell, false);
  OnDropGridObject(block);
  RefreshGrid();
}

void GridPuzzleBase::ObjectDroppedOutsideCell(GridObject& gridObj) {
  const Grid::Cell* cell = GetNearestEmptyCellForObject(gridObj);
  auto isNear = [&] { return gridObj.Snappable() && gridObj.DistanceTo(*cell) <= gridObj.cellDetectDistance; };
  if (cell && (gridObj.snapToEmptyOnDrop || (refusesTaken && isNear()))) {
    Nest(gridObj);
    return gridObj.Snap(*cell, true);
  }
  if (refusesTaken && gridObj.isActive && LiesOnOthers(gridObj)) SendWhereTaken(gridObj);
}

bool GridPuzzleBase::LiesOnOthers(const GridObject& gridObj) const {
  const Vec2 middle = gridObj.objectPos.xy();
  const auto isTaken = [](const Grid::Cell* cell) { return cell->Occupied(); };
  const Grid::Cells wanted = gridObj.GetObjectCellGroup(gridObj.NearestCell()), taken = grid->GetOccupiedCells();
  return std::ranges::any_of(taken, [&](Grid::Cell* cell) { return grid->PointIsInsideCellGroup({cell}, middle); }) ||
         (std::ranges::any_of(wanted, isTaken) && grid->PointIsInsideCellGroup(wanted, middle));
}

void GridPuzzleBase::SendWhereTaken(GridObject& gridObj) {
  const Vec3 letGoAt = std::exchange(gridObj.objectPos, gridObj.initialObjectPos);
  UpdateObjectOccupiedCells(gridObj);
  if (gridObj.InsideCell()) return gridObj.Snap(*gridObj.occupiedCell, false);
  gridObj.objectPos = letGoAt;
  gridObj.SlideTo(gridObj.initialObjectPos);
}

// ---- Into cells and out of them

void GridPuzzleBase::UpdateObjectOccupiedCells(GridObject& gridObj) {
  if (!gridObj.InsideCell()) CheckCellAvailability(gridObj);
}

// Whether it is near enough to cells that begin at its nearest one.
static bool IsWithinReach(const GridObject& block, const Grid::Cells& cellGroup) {
  if (block.cellDetectDistance == 0) return block.grid->PointIsInsideCellGroup(cellGroup, block.objectPos.xy());
  return block.cellDetectDistance < 0 || block.DistanceTo(*cellGroup.front()) <= block.cellDetectDistance;
}

std::vector<ObjectController::Place> GridPuzzleBase::PlacesFor(DragObjectBase& held) {
  auto* block = dynamic_cast<GridObject*>(&held);
  std::vector<Place> places;
  if (!block || !gridIsActive() || !Helpers::Contains(gridObjects, block)) return places;
  for (const Grid::Cell& cell : grid->cells)
    if (const Grid::Cells group = block->GetObjectCellGroup(&cell); !group.empty())
      places.push_back({block->GetPositionInCell(cell), Grid::CellGroupIsEmpty(group)});
  return places;
}

void GridPuzzleBase::CheckCellAvailability(GridObject& gridObj) {
  if (!grid) return;
  Grid::Cell *nearest = gridObj.NearestCell(), *own = gridObj.occupiedCell;
  const Grid::Cells cellGroup = gridObj.GetObjectCellGroup(nearest);
  if (!own) {
    Grid::Cell* found = ObjectIsInAvailableCell(gridObj, cellGroup);
    if (!found) return;
    gridObj.SetOccupiedCell(found);
    ObjectDidEnterCell(gridObj, *found);
  } else if (own != nearest || cellGroup.empty() || !IsWithinReach(gridObj, cellGroup)) {
    gridObj.ReleaseFromCells();
    ObjectDidLeaveCell(gridObj, *own);
  }
}

Grid::Cell* GridPuzzleBase::ObjectIsInAvailableCell(GridObject& gridObj, const Grid::Cells& cellGroup) {
  if (cellGroup.empty() || !IsWithinReach(gridObj, cellGroup)) return nullptr;  // empty: it would stick out
  const bool mayEnter = Grid::CellGroupIsEmpty(cellGroup) ||
                        (gridObj.shareCells && Grid::CellGroupContainsObject(cellGroup, gridObj.shareableWith));
  return mayEnter ? cellGroup.front() : nullptr;
}

// Before it snaps: a new parent would lead it astray.
void GridPuzzleBase::Nest(GridObject& gridObj) {
  if (nestObjectsInGrid && gridContainer) gridObj.object().SetParent(gridContainer);
}

void GridPuzzleBase::Unnest(GridObject& gridObj) {
  if (nestObjectsInGrid && gridContainer && gridObj.object().Parent() == gridContainer)
    gridObj.object().SetParent(gridObj.originParent);
}

void GridPuzzleBase::ObjectDidEnterCell(GridObject& gridObj, Grid::Cell& enteredCell) {
  Nest(gridObj);
  if (gridObj.Snappable() && !gridObj.snapped && gridObj.DistanceTo(enteredCell) < gridObj.cellDetectDistance)
    gridObj.Snap(enteredCell, false);
  OnObjectEnterCell(gridObj, enteredCell);
}

void GridPuzzleBase::ObjectDidLeaveCell(GridObject& gridObj, Grid::Cell& exitedCell) {
  if (gridObj.Snappable() && gridObj.snapped) gridObj.Unsnap();
  OnObjectExitCell(gridObj, exitedCell);
  Unnest(gridObj);
}

// ---- Making way

void GridPuzzleBase::SwapFixedObjects(GridObject& activeGridObj) {
  if (activeGridObj.IsSnapping()) return;
  const Grid::Cell& under = *activeGridObj.NearestCell();
  if (activeGridObj.DistanceTo(under) > activeGridObj.cellDetectDistance) return;
  for (GridObject* other : std::vector(*under.containedObjects)) {
    if (!other || other == &activeGridObj) continue;
    const Grid::Cell* left = nullptr;  // where the hand has taken the other one: they change places
    if (gridObjectBehaviour == GridObjectBehaviour::SwapOnDrop) {
      m_madeWay.push_back({other, other->occupiedCell});
      const Vec2 corner = activeGridObj.initialObjectPos.xy() - grid->ToWorldDirection(activeGridObj.Size() * 0.5f);
      left = grid->GetNearestCell(corner);
    }
    if (left && ObjectCanFitInEmptyCell(*left, *other)) other->Snap(*left, true);
    else SnapObjectToNearestEmptyCell(*other);
    if (!other->DontModifySortingOrder && !useSortingDirection && activeGridObj.renderer)
      other->SetSortOrderAndZDepth(activeGridObj.renderer->sortingOrder - 1);
  }
}

// What made way for it, where it has gone on.
void GridPuzzleBase::ComeBack(const GridObject& activeGridObj) {
  std::erase_if(m_madeWay, [&](const MadeWay& gone) {
    if (activeGridObj.NearestCell() == gone.from &&
        activeGridObj.DistanceTo(*gone.from) <= activeGridObj.cellDetectDistance)
      return false;
    if (gone.block && gone.block->occupiedCell != gone.from) gone.block->Snap(*gone.from, true, true);
    return true;
  });
}

void GridPuzzleBase::SnapObjectToNearestEmptyCell(GridObject& gridObj) {
  if (const Grid::Cell* cell = GetNearestEmptyCellForObject(gridObj)) gridObj.Snap(*cell, true);
}

Grid::Cell* GridPuzzleBase::GetNearestEmptyCellForObject(const GridObject& gridObj) {
  Grid::Cell* nearest = nullptr;
  for (Grid::Cell* cell : grid->GetEmptyCells())
    if (ObjectCanFitInEmptyCell(*cell, gridObj) &&
        (!nearest || gridObj.DistanceTo(*cell) < gridObj.DistanceTo(*nearest)))
      nearest = cell;
  return nearest;
}

bool GridPuzzleBase::ObjectCanFitInEmptyCell(const Grid::Cell& cell, const GridObject& gridObj) {
  return Grid::CellGroupIsEmpty(gridObj.GetObjectCellGroup(&cell));
}

// ---- Rows

std::vector<LevelObject*> GridPuzzleBase::ObjectsInRow(int row) const {
  if (!grid) return {};
  const Grid::Objects blocks = grid->GetObjectsInRow(row, false);
  return {blocks.begin(), blocks.end()};
}

void GridPuzzleBase::SetRowSortOrder() {
  if (!useSortingDirection || sortGridDirection == SortDirection::None) return;
  for (int row = 0; row < grid->numCellsY; ++row) {
    const int order = sortGridDirection == SortDirection::TopFrontBottomBack ? row : grid->numCellsY - 1 - row;
    for (GridObject* block : grid->GetObjectsInRow(row, false)) block->SetSortOrderAndZDepth(order);
  }
}
