#pragma once
#include <memory>
#include <optional>

#include "game/mechanics/grids/Grid.h"
#include "game/objects/DragObjectBase.h"

// A block that covers one or more cells of a grid. Its GridPuzzleBase lets it in and out; in its cells it snaps into
// place, also in the hand, which then has to pull it out again.
class GridObject : public DragObjectBase {
 public:
  INNER_ENUM(SnapType, None, Hover, Drop)  // Hover: in the hand already, and it keeps its cells until it leaves them

  Vec2Int cellUnits{1, 1};           // how many cells it covers: across, up
  int startCell = -1;                // the index of its lower left one; -1: it begins outside
  float cellDetectDistance = 0.25f;  // units from its corner to a cell's; 0: it has to be let go over its cells
  bool shareCells = false;           // with these
  std::vector<Ref<GridObject>> shareableWith;
  SnapType snapEvent = SnapType::Hover;
  float snapTime = 0.25f;  // seconds
  float snapOvershoot = 0.5f;
  Ease snapEaseType = Ease::OutBack;
  bool snapToEmptyOnDrop = false;  // let go elsewhere, it flies to the nearest cells that are free
  bool doPlacedSound = false;

  SETTINGS(DragObjectBase, cellUnits, startCell, cellDetectDistance, shareCells, shareableWith, snapEvent, snapTime,
           snapOvershoot, snapEaseType, snapToEmptyOnDrop, doPlacedSound)

  // ---- State, readable by all
  std::shared_ptr<Grid> grid;
  Grid::Cell* occupiedCell = nullptr;  // its lower left one, in `grid`
  std::vector<int> cellsOccupied;      // all of them, the upper right one last
  bool snapped = false;
  std::vector<Ref<SceneObject>> activeSolutions;  // those that it fits now
  int onlyCell = -1;              // the index of its nearest one, wherever it is itself; -1: the one near by
  std::optional<Vec3> takenFrom;  // where the hand last took it while it lay on no others

  bool InsideCell() const { return occupiedCell; }
  Grid::Cell* TopRightCornerCell() const;  // or null
  bool Snappable() const { return snapEvent != SnapType::None; }
  bool IsSnapping() const override { return TheTweens.IsRunning(snapTween) || TheTweens.IsRunning(snapRendererTween); }
  bool isBeingMoved() const override { return DragObjectBase::isBeingMoved() || IsSnapping(); }

  // ---- Where it is meant to be, though it may have snapped and only the hand went on
  Vec2 Size() const { return grid->CellSize() * Vec2{float(cellUnits.x), float(cellUnits.y)}; }
  Vec2 BottomLeftCorner() const { return objectPos.xy() - grid->ToWorldDirection(Size() * 0.5f); }
  Grid::Cell* NearestCell() const {
    return onlyCell >= 0 ? grid->GetCellAtIndex(onlyCell) : grid->GetNearestCell(BottomLeftCorner());
  }
  float DistanceTo(const Grid::Cell& cell) const;
  float DistanceToNearestCell() const { return DistanceTo(*NearestCell()); }

  // ---- Its cells. It has to leave old ones before it enters others.
  void InitGrid(std::shared_ptr<Grid> newGrid, Vec2Int units, Grid::Cell* initInCell);           // 0 units: as they are
  virtual void InitObjectInCell(Grid::Cell& initCell) { PositionObjectInCell(initCell, true); }  // (replace)
  void PositionObjectInCell(const Grid::Cell& cell, bool occupyCell);
  Vec2 GetPositionInCell(const Grid::Cell& cell) const;
  Grid::Cells GetObjectCellGroup(const Grid::Cell* groupForCell) const;  // that it would cover from there on
  void SetOccupiedCell(const Grid::Cell* cell);                          // one outside the grid counts as none
  void ReleaseFromCells();

  // The cell may lie outside the grid. With `addToCellImmediately` it is there at once, and only seen to follow.
  void Snap(const Grid::Cell& snapToCell, bool addToCellImmediately, bool mute = false);
  void Unsnap();  // back into the hand

  virtual void OnPlaced(bool isNew);  // by its controller, which judges it again after each move of any (extend)

 protected:
  void Started() override {}  // its controller makes it ready (replaces)
  void Destroyed() override { ReleaseFromCells(); }
  bool OnDrop() override { return !InsideCell() && !IsSnapping(); }  // (replaces)
  void DropRandomTilt() override;

 private:
  TweenId snapTween = 0, snapRendererTween = 0;
};
