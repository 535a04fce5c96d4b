#pragma once
#include <optional>

#include "game/mechanics/grids/GridPuzzle.h"
#include "game/mechanics/piles/ObjectStack.h"

// A grid in which everything stands on the ground or on something else, so its columns are stacks. They may grow above
// the grid: what stands there has no cell.
class StackableGrid : public GridPuzzle {
 public:
  // What happens to those that stand on a block: they keep it in its place; or they fall once it has gone; or they ride
  // on it. InsertIntoColumn: they fall, and make room above for a block that is let go over another.
  INNER_ENUM(StackedObjectBehaviour, DeactivateObjectsInStack, ColumnBlocksFall, MoveColumnAsStack, InsertIntoColumn)

  StackedObjectBehaviour stackedObjectBehaviour = StackedObjectBehaviour::DeactivateObjectsInStack;
  SETTINGS(GridPuzzle, stackedObjectBehaviour)

  using Column = Grid::Objects;  // from below

  Column GetObjectsInBlock(int rowBlockIndex) const;  // in the rows up to that one
  Column GetSupportingObjects() const;                // those that something stands on
  Column GetObjectsAboveCell(const Grid::Cell& cell) const;
  Column GetObjectsOn(const GridObject& block) const;  // which may also stand above the grid
  Column GetObjectsAbovePosition(Vec2 position, bool excludeHeld) const;
  // Where each of them stands, the lowest in the base cell. The cells may lie above the grid.
  std::vector<Grid::Cell> GetStackCells(const Column& stack, const Grid::Cell& stackBaseCell) const;
  void SnapStack(const Column& stack, const Grid::Cell& stackBaseCell);

  void OnInitGridObject(GridObject& gridObj) override;
  void RefreshGrid() override;
  Grid::Cell* ObjectIsInAvailableCell(GridObject& gridObj, const Grid::Cells& cellGroup) override;
  bool ObjectCanFitInEmptyCell(const Grid::Cell& cell, const GridObject& gridObj) override;
  void ObjectDroppedOutsideCell(GridObject& gridObj) override;
  void OnPickupGridObject(GridObject& gridObj) override;
  void OnMovingGridObject(GridObject& gridObj) override;
  void OnSnappedGridObject(GridObject& gridObj) override;
  void OnObjectExitCell(GridObject& gridObj, Grid::Cell& exitedCell) override;
  void OnDropGridObject(GridObject& gridObj) override;

 protected:
  void Enabled() override;
  // What is let go over a column falls onto it, also where another one is nearer. False when that is full: it sways.
  bool FallOntoColumn(GridObject& gridObj);

 private:
  using Behaviour = StackedObjectBehaviour;
  bool BlocksFall() const;

  void DeactivateSupportingObjects();
  void Pressed(GameEventData& data);     // what bears others can't be taken, and sways with them
  void Sway(const Grid::Cells& column);  // which has no room left, either
  bool RestsBeside(const GridObject& block, const Grid::Cell& emptyCell) const;
  void DropUnsupportedBlocks(const Grid::Cell& emptyCell);
  void DropWhatStoodOn(const GridObject& gone, const Grid::Cell& left);
  void DropUnsupportedOOBBlocks(const GridObject& oobGridObj);
  void InsertObjectIntoColumn(GridObject& gridObj);

  void PickupObjectsInColumnAsStack(GridObject& baseObj);
  void DroppedActiveStack();

  std::optional<ObjectStack> m_activeStack;  // the carried column, with the held block as its base
  int m_liftedFrom = -1;                     // the cell where that stood
  TweenId m_sway = 0;
};
