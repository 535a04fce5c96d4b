#pragma once
#include "game/mechanics/dance/checkers/SolveChecker.h"

class RadialChild;
class RadialObject;

// Right when every child is right for itself.
class ChildSolvedStateSolver : public SolveChecker {
 public:
  std::vector<Ref<RadialChild>> childrenToCheck;
  Ref<RadialObject> checkingObject;  // their ring, which is placed with them
  SETTINGS(SolveChecker, childrenToCheck, checkingObject)

  bool CheckIsSolved(LevelObject& callingObject) override;
};
