#include "game/objects/SolutionSets.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(SolutionSets)

template <class Question> static int FirstIndex(const std::vector<SolutionSets::SolutionSet>& sets, Question fits) {
  auto found = std::find_if(sets.begin(), sets.end(), fits);
  return found == sets.end() ? -1 : static_cast<int>(found - sets.begin());
}

int SolutionSets::GetSetIndexForSolution(const SceneObject& solution) const {
  return FirstIndex(sets, [&](const SolutionSet& set) { return Helpers::Contains(set.solutions, &solution); });
}

int SolutionSets::GetSetIndexForSolution(const std::vector<SceneObject*>& solutions) const {
  auto isGiven = [&](SceneObject* solution) { return Helpers::Contains(solutions, solution); };
  return FirstIndex(sets, [&](const SolutionSet& set) {
    const auto& of = set.solutions;
    return set.isCombinedSolution ? std::all_of(of.begin(), of.end(), isGiven)
                                  : std::any_of(of.begin(), of.end(), isGiven);
  });
}
