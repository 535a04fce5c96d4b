#pragma once
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/SharedList.h"
#include "engine/maths/Vector.h"
#include "game/mechanics/grids/GridPuzzleData.h"

class GridObject;
class SceneObject;

// A rectangle of equal cells, which knows what covers each of them. Columns count from the left, rows from below, and
// cells by their index along the rows. It moves nothing: objects enter their cells themselves.
// What lies outside is none: index -1, no cell, an empty list. A block of cells is all inside, or empty.
class Grid : public GridPuzzleData {
 public:
  struct Cell {
    int index = 0, xPos = 0, yPos = 0;
    SharedList<Ref<GridObject>> containedObjects;  // in the order of entering
    bool Occupied() const { return !containedObjects->empty(); }
  };
  using Cells = std::vector<Cell*>;
  using Objects = std::vector<GridObject*>;

  const Ref<SceneObject> container;  // the grid lies centred on it, turned and scaled like it; none: on the world
  std::vector<Cell> cells;
  bool isActive = true;  // off: its puzzle lets things be moved, but not into cells

  Grid(const GridPuzzleData& size, SceneObject* gridContainer);
  // To plan on: what is put into its free cells leaves the other grid alone. Taken cells are shared by both.
  explicit Grid(const Grid& grid);
  Grid& operator=(const Grid&) = delete;

  // ---- Places in the world
  Vec2 GridSize() const { return {width, height}; }
  Vec2 CellSize() const { return {CellWidth(), CellHeight()}; }
  Vec2 ToWorldDirection(Vec2 along) const;  // as the container is turned and scaled
  Vec2 GridBottomLeftCorner() const;
  Vec2 BottomLeftCornerOfCell(const Cell& cell) const { return PointIn(cell, 0); }
  Vec2 CellPosition(const Cell& cell) const { return PointIn(cell, 0.5f); }
  Vec2 TopRightCornerOfCell(const Cell& cell) const { return PointIn(cell, 1); }
  Vec2 Origin() const;  // beside the container in the tree, as is the place of a row
  Vec2 GetRowPosition(int rowIndex, bool rowTopPosition) const;  // in its middle, at an edge; the grid unturned

  // ---- Single cells
  int NumCells() const { return static_cast<int>(cells.size()); }
  bool isValidCellCoordinate(int xPos, int yPos) const;
  bool isValidCell(const Cell* cell) const { return cell && isValidCellCoordinate(cell->xPos, cell->yPos); }
  int GetCellIndex(int xPos, int yPos) const {
    return isValidCellCoordinate(xPos, yPos) ? xPos + yPos * numCellsX : -1;
  }
  int GetCellIndex(const Cell* cell) const { return cell ? GetCellIndex(cell->xPos, cell->yPos) : -1; }
  int GetRowIndex(int cellIndex) const { return cellIndex / numCellsX; }
  Cell* GetCellAtIndex(int cellIndex);
  Cell* GetNearestCell(Vec2 point);  // by the lower left corners
  Cell* GetCellBelow(const Cell& cell) { return GetCellAtIndex(GetCellIndex(cell.xPos, cell.yPos - 1)); }
  Cell* GetCellAbove(const Cell& cell) { return GetCellAtIndex(GetCellIndex(cell.xPos, cell.yPos + 1)); }
  bool IsTopRowCell(const Cell* cell) const { return isValidCell(cell) && cell->yPos == numCellsY - 1; }

  // ---- Blocks of cells, column by column from the lower left one
  Cells GetCellGroup(const Cell* bottomLeft, int columns, int rows);
  Cells GetCellGroup(int bottomLeftCellIndex, int columns, int rows);
  int GetTopRightCellIndex(int bottomLeftCellIndex, int columns, int rows);
  static bool CellGroupIsEmpty(const Cells& cellGroup);  // there are cells, and nothing is in them
  static bool CellGroupContainsObject(const Cells& cellGroup, const std::vector<Ref<GridObject>>& gridObjects);  // any
  bool CellGroupIsStackable(const Cells& cellGroup);  // it would rest on the ground or on others, all along
  bool PointIsInsideCellGroup(const Cells& cellGroup, Vec2 point) const;  // its edges are outside

  // ---- Rows from the left, columns from below
  Cells GetCellsInRow(int rowIndex) { return GetCellGroup(rowIndex * numCellsX, numCellsX, 1); }
  Cells GetCellsInRow(const Cell* cell) { return cell ? GetCellsInRow(cell->yPos) : Cells(); }
  Cells GetCellsInColumn(int colIndex) { return GetCellGroup(colIndex, 1, numCellsY); }
  Cells GetCellsInColumn(const Cell* cell) { return cell ? GetCellsInColumn(cell->xPos) : Cells(); }
  Cells GetCellsBelow(const Cell* cell);
  Cells GetCellsAbove(const Cell* cell);
  Cells GetAvailableRowCells(const Cell* cell);
  Cells GetOccupiedRowCells(const Cell* cell);
  static bool RowIsFull(const Cells& cellsInRow);  // also one without cells
  static bool ColumnIsFull(const Cells& cellsInColumn) { return RowIsFull(cellsInColumn); }
  bool RowIsFull(const Cell* cell) { return RowIsFull(GetCellsInRow(cell)); }
  bool ColumnIsFull(const Cell* cell) { return ColumnIsFull(GetCellsInColumn(cell)); }
  bool HasObjectInRow(int rowIndex) { return !GetObjectsInRow(rowIndex, false).empty(); }
  bool HasObjectInColumn(int colIndex) { return !GetObjectsInColumn(colIndex, false).empty(); }
  bool HasTopRowObject() { return HasObjectInRow(numCellsY - 1); }
  std::vector<int> GetOccupiedRows();
  int GetTopmostOccupiedRowIndex();  // 0 in an empty grid, too

  // ---- What is in them
  Cells GetEmptyCells();
  Cells GetOccupiedCells();
  Objects GetAllObjectsInGrid();
  // Once for each cell that they cover; with `includeEmpty`, null for each free one.
  Objects GetObjectsInRow(int rowIndex, bool includeEmpty) {
    return ObjectsAlong(GetCellsInRow(rowIndex), includeEmpty);
  }
  Objects GetObjectsInColumn(int colIndex, bool includeEmpty) {
    return ObjectsAlong(GetCellsInColumn(colIndex), includeEmpty);
  }
  Objects GetObjectsAbove(const Cell* cell) { return ObjectsIn(GetCellsAbove(cell)); }
  Objects GetObjectsBelow(const Cell* cell) { return ObjectsIn(GetCellsBelow(cell)); }
  static Objects ObjectsIn(const Cells& someCells);  // each once

  void RemoveObjectFromCell(const std::vector<int>& cellIndices, const GridObject& objToRemove);
  void ClearCell(int cellIndex);
  void ClearCells(const std::vector<int>& cellIndices);

 private:
  Vec2 PointIn(const Cell& cell, float part) const;
  static Objects ObjectsAlong(const Cells& line, bool includeEmpty);
};
