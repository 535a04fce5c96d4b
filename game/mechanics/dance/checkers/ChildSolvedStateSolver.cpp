/*
 * Asks every listed child whether it is right for itself whenever one of them calls, and places
 * them all together with their ring once none says no.
 */
#include "game/mechanics/dance/checkers/ChildSolvedStateSolver.h"

#include <algorithm>

#include "game/helpers/Lists.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(ChildSolvedStateSolver)

bool ChildSolvedStateSolver::CheckIsSolved(LevelObject& callingObject) {
  if (!Helpers::Contains(childrenToCheck, &callingObject)) return false;
  // An empty entry counts as right. The first wrong child ends the asking, so those after it may
  // not be asked at all.
  isSolved = std::all_of(childrenToCheck.begin(), childrenToCheck.end(),
                         [](RadialChild* child) { return !child || child->IsSolved(); });
  if (!isSolved) return false;
  for (RadialChild* child : childrenToCheck)
    if (child) child->SetPlaced(true);
  if (checkingObject) checkingObject->SetPlaced(true);
  return true;
}
