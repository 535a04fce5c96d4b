#include "game/mechanics/grids/GridPuzzle.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/grids/ObjectSetsGrid.h"
#include "game/objects/SolutionSets.h"

REGISTER_COMPONENT(GridPuzzle)

void GridPuzzle::OnInitGridObject(GridObject& gridObj) {
  GridPuzzleBase::OnInitGridObject(gridObj);
  TryPlaceObject(gridObj);
}

void GridPuzzle::OnSnappedGridObject(GridObject& gridObj) { CheckObjectsPlacement(gridObj); }
void GridPuzzle::OnObjectExitCell(GridObject& gridObj, Grid::Cell&) { CheckObjectsPlacement(gridObj); }

void GridPuzzle::OnDropGridObject(GridObject& gridObj) {
  CheckObjectsPlacement(gridObj);
  UpdateSolvedCondition();
}

// ---- Is a block placed?

bool GridPuzzle::TryPlaceObject(GridObject& gridObj) {
  const bool isPlaced = gridObj.InsideCell() && (solutionSets ? FitsSolutionSets(gridObj) : FitsSolution(gridObj));
  gridObj.SetPlaced(isPlaced);
  return isPlaced;
}

bool GridPuzzle::FitsSolution(GridObject& gridObj) {
  bool fits = solutions.empty();
  for (ObjectSetsGrid* solution : solutions)  // all of them: it keeps a list of those that it fits
    if (solution) fits |= CheckGridObjMatchesObjectSet(*solution, gridObj);
  return fits;
}

bool GridPuzzle::FitsSolutionSets(GridObject& gridObj) {
  bool fits = false;
  for (const SolutionSets::SolutionSet& set : solutionSets->sets) {
    int matches = 0;
    for (SceneObject* object : set.solutions) {
      auto* solution = object ? object->Get<ObjectSetsGrid>() : nullptr;
      if (solution) matches += CheckGridObjMatchesObjectSet(*solution, gridObj);
      else
        LogError("Solution set for " + this->object().name +
                 " contains a solution that does not have an ObjectSetsGrid attached to it, and cannot be resolved.");
    }
    fits |= set.isCombinedSolution ? matches == static_cast<int>(set.solutions.size()) : matches > 0;
  }
  return fits;
}

bool GridPuzzle::CheckGridObjMatchesObjectSet(ObjectSetsGrid& gridset, GridObject& gridObj) {
  const bool isFree =
      !gridset.ObjectIsInASet(gridObj.object()) && gridset.IsPartialSet(static_cast<int>(gridObjects.size()));
  const bool fits = isFree || gridset.ObjectMatchesLine(gridObj);
  std::erase(gridObj.activeSolutions, &gridset.object());
  if (fits) gridObj.activeSolutions.push_back(&gridset.object());
  return fits;
}

void GridPuzzle::CheckObjectsPlacement(GridObject& gridObj) {
  const int linesBefore = NumCompletedLines();
  for (GridObject* block : std::vector(gridObjects)) {
    const bool wasPlaced = block && block->Placed();
    if (block && TryPlaceObject(*block)) block->OnPlaced(!wasPlaced);
  }
  const int lines = NumCompletedLines();
  if (!doPlacedSoundOnLine || !gridObj.Placed() || lines <= linesBefore) return;
  if (gridObj.objectSFX) gridObj.objectSFX->Placed(lines - 1);
  else if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(lines - 1);
}

int GridPuzzle::NumCompletedLines() const {
  int lines = 0;
  for (const ObjectSetsGrid* solution : solutions)
    if (solution) lines += solution->NumSetsPlaced();
  return lines;
}

// ---- Is all of it solved?

std::vector<SceneObject*> GridPuzzle::AllSolutions() const {
  std::vector<SceneObject*> all;
  if (solutionSets)
    for (const SolutionSets::SolutionSet& set : solutionSets->sets)
      all.insert(all.end(), set.solutions.begin(), set.solutions.end());
  else
    for (const ObjectSetsGrid* solution : solutions) all.push_back(solution ? &solution->object() : nullptr);
  return all;
}

std::vector<SceneObject*> GridPuzzle::GetActiveObjectSolutions() const {
  std::vector<SceneObject*> shared;
  for (SceneObject* solution : AllSolutions()) {
    auto fits = [&](GridObject* block) { return !block || Helpers::Contains(block->activeSolutions, solution); };
    if (!Helpers::Contains(shared, solution) && std::all_of(gridObjects.begin(), gridObjects.end(), fits))
      shared.push_back(solution);
  }
  return shared;
}

bool GridPuzzle::CheckSolved() {
  if (!LevelObject::AreAllPlaced(gridObjects)) return false;
  const std::vector<SceneObject*> shared = GetActiveObjectSolutions();
  activeSharedSolutions.assign(shared.begin(), shared.end());
  if (shared.empty() && !AllSolutions().empty()) return false;
  if (!solutionSets) return true;
  m_matchedSolutionSetIndex = solutionSets->GetSetIndexForSolution(shared);
  return m_matchedSolutionSetIndex != -1;
}

int GridPuzzle::GetSolutionId() {
  if (solutionSets && m_matchedSolutionSetIndex != -1) return m_matchedSolutionSetIndex;
  if (solutions.empty()) return 0;
  if (activeSharedSolutions.empty()) return -1;
  auto isFirst = [&](const ObjectSetsGrid* solution) {
    return solution && &solution->object() == activeSharedSolutions[0];
  };
  auto found = std::find_if(solutions.begin(), solutions.end(), isFirst);
  return found == solutions.end() ? -1 : static_cast<int>(found - solutions.begin());
}

void GridPuzzle::UpdateSolvedCondition() {
  if (CheckSolved()) Report(true, GetSolutionId());
  else Report(false);
}

void GridPuzzle::OnSolved() {
  GridPuzzleBase::OnSolved();
  if (AreDependenciesSolved()) SetGridObjectsActive(false);
}
