#pragma once
#include "game/mechanics/grids/GridObject.h"
#include "game/objects/IObjectRows.h"
#include "game/objects/ObjectController.h"

class BoxCollider;

// A grid and the blocks that lie in it. It lets what the hand brings into free cells, out again, and pushes others out
// of the way. What counts as solved is up to those that derive from it.
class GridPuzzleBase : public ObjectController, public IObjectRows {
 public:
  // What makes way for a held block: SwapCells: all that it comes over; SwapOnDrop: what it is over, and that comes
  // back when the hand goes on
  INNER_ENUM(GridObjectBehaviour, Default, SwapCells, SwapOnDrop)
  INNER_ENUM(SortDirection, None, TopFrontBottomBack, BottomFrontTopBack)

  std::vector<Ref<GridObject>> gridObjects;
  Ref<SceneObject> gridContainer;        // the grid lies centred on it
  float gridWidth = 12, gridHeight = 8;  // units
  Vec2 cellSize;                         // in place of these; 0 for none
  int numCellsX = 3, numCellsY = 3;
  GridObjectBehaviour gridObjectBehaviour = GridObjectBehaviour::Default;
  bool autoLayoutObjectsInGrid = false;  // those without a startCell begin side by side, from the lower left on
  bool boundObjectsToGrid = false;       // none can be carried out of it
  bool nestObjectsInGrid = false;        // what is in a cell moves with the container
  bool doPassiveDetection = false;       // cells take in what comes by itself, too
  bool refusesTaken = false;             // what is let go on others goes into free cells within its reach, or back
  bool useSortingDirection = false;      // draws the rows one before the other
  SortDirection sortGridDirection = SortDirection::None;

  SETTINGS(ObjectController, gridObjects, gridContainer, gridWidth, gridHeight, cellSize, numCellsX, numCellsY,
           gridObjectBehaviour, autoLayoutObjectsInGrid, boundObjectsToGrid, nestObjectsInGrid, doPassiveDetection,
           refusesTaken, useSortingDirection, sortGridDirection)

  std::shared_ptr<Grid> grid;  // from its start on, or since SetGrid

  void SetGrid(const GridPuzzleData& gridPuzzleData);
  bool gridIsActive() const { return grid && grid->isActive; }
  int RowCount() const override { return grid ? grid->numCellsY : 0; }
  std::vector<LevelObject*> ObjectsInRow(int row) const override;
  void SetGridObjectsActive(bool active);  // whether the hand finds them
  void ClearGridObjects();                 // destroys them, before others take their place

  std::vector<Place> PlacesFor(DragObjectBase& held) override;

  // ---- Into cells and out of them
  void CheckCellAvailability(GridObject& gridObj);      // where it is now
  void UpdateObjectOccupiedCells(GridObject& gridObj);  // likewise, unless it has cells
  void SwapFixedObjects(GridObject& activeGridObj);     // they make way for it
  void SnapObjectToNearestEmptyCell(GridObject& gridObj);
  Grid::Cell* GetNearestEmptyCellForObject(const GridObject& gridObj);
  void SetRowSortOrder();

  // ---- Hooks of the mechanics
  virtual void OnInitGridObject(GridObject& gridObj);  // it is in its first cell (extend)
  virtual void OnGridObjectsInit() {}                  // all are (replace)
  virtual void RefreshGrid() { SetRowSortOrder(); }    // after that, and after each drop (extend)
  // Its nearest cell, when it may enter the group that begins there; or null (extend)
  virtual Grid::Cell* ObjectIsInAvailableCell(GridObject& gridObj, const Grid::Cells& cellGroup);
  virtual bool ObjectCanFitInEmptyCell(const Grid::Cell& cell, const GridObject& gridObj);  // (extend)
  virtual void ObjectDroppedOutsideCell(GridObject& gridObj);                               // (extend)
  virtual void OnPickupGridObject(GridObject&) {}
  virtual void OnMovingGridObject(GridObject&) {}
  virtual void OnSnappedGridObject(GridObject&) {}
  virtual void OnObjectEnterCell(GridObject&, Grid::Cell& /*enteredCell*/) {}
  virtual void OnObjectExitCell(GridObject&, Grid::Cell& /*exitedCell*/) {}
  virtual void OnDropGridObject(GridObject&) {}

 protected:
  void Started() override;
  void Enabled() override;
  void Nest(GridObject& gridObj);  // it moves with the container, if the puzzle wants that

 private:
  void SetupGrid();
  void InitGridObjects();

  void ObjectPickedUp(GridObject& block);
  void ObjectIsMoving(GridObject& block);
  void ObjectSnapped(GridObject& block);
  void ObjectDropped(GridObject& block);
  void Unnest(GridObject& gridObj);
  void ObjectDidEnterCell(GridObject& gridObj, Grid::Cell& enteredCell);
  void ObjectDidLeaveCell(GridObject& gridObj, Grid::Cell& exitedCell);
  void ComeBack(const GridObject& activeGridObj);
  bool LiesOnOthers(const GridObject& gridObj) const;
  void SendWhereTaken(GridObject& gridObj);

  Ref<BoxCollider> m_gridBounds;
  struct MadeWay {
    Ref<GridObject> block;
    Grid::Cell* from;
  };
  std::vector<MadeWay> m_madeWay;  // for what is held, with SwapOnDrop
};
