#pragma once
#include "game/mechanics/grids/GridPuzzleBase.h"

class ObjectSetsGrid;
class SolutionSets;

// Put the blocks of a grid in order: each is placed when its row or column holds what belongs together, and the puzzle
// is solved when all of them are, by one solution. Without any solution it is enough that all blocks are in the grid.
class GridPuzzle : public GridPuzzleBase {
 public:
  std::vector<Ref<ObjectSetsGrid>> solutions;
  Ref<SolutionSets> solutionSets;    // when given, its sets count instead; the objects in them have an ObjectSetsGrid
  bool doPlacedSoundOnLine = false;  // a note for what completes a line of `solutions`, higher with each
  SETTINGS(GridPuzzleBase, solutions, solutionSets, doPlacedSoundOnLine)

  std::vector<Ref<SceneObject>> activeSharedSolutions;  // that all blocks fit, as of the last test

  std::vector<SceneObject*> AllSolutions() const;
  std::vector<SceneObject*> GetActiveObjectSolutions() const;  // that all blocks fit
  int NumCompletedLines() const;

  virtual bool TryPlaceObject(GridObject& gridObj);
  virtual void CheckObjectsPlacement(GridObject& gridObj);  // of all of them, after this one has moved
  bool CheckGridObjMatchesObjectSet(ObjectSetsGrid& gridset, GridObject& gridObj);

  void UpdateSolvedCondition();  // reports anew
  virtual bool CheckSolved();
  virtual int GetSolutionId();  // of what CheckSolved has found; -1 for none
  void OnSolved() override;

  void OnInitGridObject(GridObject& gridObj) override;
  void OnSnappedGridObject(GridObject& gridObj) override;
  void OnObjectExitCell(GridObject& gridObj, Grid::Cell& exitedCell) override;
  void OnDropGridObject(GridObject& gridObj) override;

 private:
  bool FitsSolution(GridObject& gridObj);
  bool FitsSolutionSets(GridObject& gridObj);

  int m_matchedSolutionSetIndex = -1;
};
