#include "game/mechanics/grids/Grid.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/grids/GridObject.h"

Grid::Grid(const GridPuzzleData& size, SceneObject* gridContainer) : GridPuzzleData(size), container(gridContainer) {
  numCellsX = std::max(numCellsX, 1);
  numCellsY = std::max(numCellsY, 1);
  for (int y = 0; y < numCellsY; ++y)
    for (int x = 0; x < numCellsX; ++x) cells.push_back({.index = NumCells(), .xPos = x, .yPos = y});
}

Grid::Grid(const Grid& grid) : GridPuzzleData(grid), container(grid.container), cells(grid.cells) {
  for (Cell& cell : cells)
    if (!cell.Occupied()) cell.containedObjects = {};
}

// ---- Places in the world

Vec2 Grid::ToWorldDirection(Vec2 along) const { return container ? container->Flat().Turned(along) : along; }

Vec2 Grid::GridBottomLeftCorner() const {
  return (container ? container->Position().xy() : Vec2()) - ToWorldDirection(GridSize() * 0.5f);
}

Vec2 Grid::PointIn(const Cell& cell, float part) const {
  const Vec2 steps{static_cast<float>(cell.xPos) + part, static_cast<float>(cell.yPos) + part};
  return GridBottomLeftCorner() + ToWorldDirection(CellSize() * steps);
}

Vec2 Grid::Origin() const { return container ? container->LocalPosition().xy() : Vec2(); }

Vec2 Grid::GetRowPosition(int rowIndex, bool rowTopPosition) const {
  const int rowsBelow = rowTopPosition ? rowIndex + 1 : rowIndex;
  return Origin() + Vec2{0, CellHeight() * static_cast<float>(rowsBelow) - height / 2};
}

// ---- Single cells

bool Grid::isValidCellCoordinate(int xPos, int yPos) const {
  return xPos >= 0 && xPos < numCellsX && yPos >= 0 && yPos < numCellsY;
}

Grid::Cell* Grid::GetCellAtIndex(int cellIndex) {
  return cellIndex >= 0 && cellIndex < NumCells() ? &cells[cellIndex] : nullptr;
}

Grid::Cell* Grid::GetNearestCell(Vec2 point) {
  auto distance = [&](const Cell& cell) {
    const Vec2 away = BottomLeftCornerOfCell(cell) - point;
    return Vec2::Dot(away, away);
  };
  return &*std::min_element(cells.begin(), cells.end(),
                            [&](const Cell& a, const Cell& b) { return distance(a) < distance(b); });
}

// ---- Blocks of cells

Grid::Cells Grid::GetCellGroup(const Cell* bottomLeft, int columns, int rows) {
  const bool isInside = isValidCell(bottomLeft) && columns > 0 && rows > 0 &&
                        isValidCellCoordinate(bottomLeft->xPos + columns - 1, bottomLeft->yPos + rows - 1);
  if (!isInside) return {};
  Cells group;
  for (int x = 0; x < columns; ++x)
    for (int y = 0; y < rows; ++y) group.push_back(&cells[GetCellIndex(bottomLeft->xPos + x, bottomLeft->yPos + y)]);
  return group;
}

Grid::Cells Grid::GetCellGroup(int bottomLeftCellIndex, int columns, int rows) {
  return GetCellGroup(GetCellAtIndex(bottomLeftCellIndex), columns, rows);
}

int Grid::GetTopRightCellIndex(int bottomLeftCellIndex, int columns, int rows) {
  const Cells group = GetCellGroup(bottomLeftCellIndex, columns, rows);
  return group.empty() ? -1 : group.back()->index;
}

static bool IsOccupied(const Grid::Cell* cell) { return cell->Occupied(); }

bool Grid::CellGroupIsEmpty(const Cells& cellGroup) {
  return !cellGroup.empty() && std::none_of(cellGroup.begin(), cellGroup.end(), IsOccupied);
}

bool Grid::CellGroupContainsObject(const Cells& cellGroup, const std::vector<Ref<GridObject>>& gridObjects) {
  return std::any_of(cellGroup.begin(), cellGroup.end(),
                     [&](const Cell* cell) { return Helpers::ListsIntersect(*cell->containedObjects, gridObjects); });
}

bool Grid::CellGroupIsStackable(const Cells& cellGroup) {
  if (cellGroup.empty()) return false;
  return cellGroup[0]->yPos == 0 || std::all_of(cellGroup.begin(), cellGroup.end(), [&](const Cell* cell) {
           Cell* below = GetCellBelow(*cell);
           return below && (below->Occupied() || Helpers::Contains(cellGroup, below));
         });
}

bool Grid::PointIsInsideCellGroup(const Cells& cellGroup, Vec2 point) const {
  if (cellGroup.empty()) return false;
  const Vec2 from = BottomLeftCornerOfCell(*cellGroup.front()), to = TopRightCornerOfCell(*cellGroup.back());
  const Vec2 half = (to - from) * 0.5f, away = point - (from + half);  // also in a grid that is turned
  return std::abs(away.x) < std::abs(half.x) && std::abs(away.y) < std::abs(half.y);
}

// ---- Rows and columns

static Grid::Cells Those(const Grid::Cells& of, auto wanted) {
  Grid::Cells found;
  std::copy_if(of.begin(), of.end(), std::back_inserter(found), wanted);
  return found;
}

Grid::Cells Grid::GetCellsBelow(const Cell* cell) {
  return Those(GetCellsInColumn(cell), [&](const Cell* other) { return other->yPos < cell->yPos; });
}
Grid::Cells Grid::GetCellsAbove(const Cell* cell) {
  return Those(GetCellsInColumn(cell), [&](const Cell* other) { return other->yPos > cell->yPos; });
}
Grid::Cells Grid::GetAvailableRowCells(const Cell* cell) { return Those(GetCellsInRow(cell), std::not_fn(IsOccupied)); }
Grid::Cells Grid::GetOccupiedRowCells(const Cell* cell) { return Those(GetCellsInRow(cell), IsOccupied); }

bool Grid::RowIsFull(const Cells& cellsInRow) { return std::all_of(cellsInRow.begin(), cellsInRow.end(), IsOccupied); }

std::vector<int> Grid::GetOccupiedRows() {
  std::vector<int> rows;
  for (int row = 0; row < numCellsY; ++row)
    if (HasObjectInRow(row)) rows.push_back(row);
  return rows;
}

int Grid::GetTopmostOccupiedRowIndex() {
  const std::vector<int> rows = GetOccupiedRows();
  return rows.empty() ? 0 : rows.back();
}

// ---- What is in them

static Grid::Cells AllOf(Grid& grid) {
  Grid::Cells all;
  for (Grid::Cell& cell : grid.cells) all.push_back(&cell);
  return all;
}

Grid::Cells Grid::GetEmptyCells() { return Those(AllOf(*this), std::not_fn(IsOccupied)); }
Grid::Cells Grid::GetOccupiedCells() { return Those(AllOf(*this), IsOccupied); }
Grid::Objects Grid::GetAllObjectsInGrid() { return ObjectsIn(AllOf(*this)); }

Grid::Objects Grid::ObjectsAlong(const Cells& line, bool includeEmpty) {
  Objects objects;
  for (const Cell* cell : line) {
    objects.insert(objects.end(), cell->containedObjects.begin(), cell->containedObjects.end());
    if (includeEmpty && !cell->Occupied()) objects.push_back(nullptr);
  }
  return objects;
}

Grid::Objects Grid::ObjectsIn(const Cells& someCells) {
  Objects objects;
  for (GridObject* object : ObjectsAlong(someCells, false))
    if (!Helpers::Contains(objects, object)) objects.push_back(object);
  return objects;
}

void Grid::RemoveObjectFromCell(const std::vector<int>& cellIndices, const GridObject& objToRemove) {
  for (int index : cellIndices) {
    Cell* cell = GetCellAtIndex(index);
    if (!cell) return;
    auto& objects = *cell->containedObjects;
    if (auto found = std::find(objects.begin(), objects.end(), &objToRemove); found != objects.end())
      objects.erase(found);
  }
}

void Grid::ClearCell(int cellIndex) {
  if (Cell* cell = GetCellAtIndex(cellIndex)) cell->containedObjects = {};
}

void Grid::ClearCells(const std::vector<int>& cellIndices) {
  for (int index : cellIndices) ClearCell(index);
}
