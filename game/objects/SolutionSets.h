#pragma once
#include "engine/core/Component.h"

// Solutions of one controller that count as the same, and those that are parts of one arrangement.
class SolutionSets : public Component {
 public:
  struct SolutionSet {
    std::vector<Ref<SceneObject>> solutions;
    bool isCombinedSolution = false;  // objects spread over all of them make one arrangement
    RECORD(solutions, isCombinedSolution)
  };
  std::vector<SolutionSet> sets;
  SETTINGS(Component, sets)

  int GetSetIndexForSolution(const SceneObject& solution) const;  // -1 when no set has it
  // Of the first set that is among them: all of a combined one, any of another.
  int GetSetIndexForSolution(const std::vector<SceneObject*>& solutions) const;
};
