#include "game/mechanics/switches/IndexedSolution.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(IndexedSolution)

bool IndexedSolution::IndexMatches(const IndexedAttribute& attribute) const {
  return std::any_of(Solutions.begin(), Solutions.end(), [&](const IndexSolution& solution) {
    return solution.IndexedAttribute == &attribute && solution.Index == attribute.CurrentIndex;
  });
}

bool IndexedSolution::IndexesMatch(const Attributes& attributes) const {
  return !attributes.empty() && std::all_of(attributes.begin(), attributes.end(), [&](IndexedAttribute* attribute) {
    return attribute && IndexMatches(*attribute);
  });
}

bool IndexedSolution::ObjectMatchesIndex(const SceneObject& object, int index) const {
  return std::any_of(Solutions.begin(), Solutions.end(), [&](const IndexSolution& solution) {
    return solution.IndexedAttribute && &solution.IndexedAttribute->object() == &object && solution.Index == index;
  });
}

bool IndexedSolution::IsIndexOrdered(int index, int orderIndex) const {
  const int count = static_cast<int>(Solutions.size());
  if (orderIndex < 0 || orderIndex >= count) return false;
  return Solutions[orderIndex].Index == index || (acceptReverse && Solutions[count - 1 - orderIndex].Index == index);
}

bool IndexedSolution::IndexesOrdersMatch(const std::vector<int>& indexes) const {
  return indexes.size() >= Solutions.size() &&
         std::equal(Solutions.begin(), Solutions.end(), indexes.begin(),
                    [](const IndexSolution& solution, int index) { return solution.Index == index; });
}

OrderState IndexedSolution::OrderEquals(const std::vector<int>& indexes) {
  if (IndexesOrdersMatch(indexes)) return OrderState = ::OrderState::Ordered;
  const bool isReversed = acceptReverse && IndexesOrdersMatch({indexes.rbegin(), indexes.rend()});
  return OrderState = isReversed ? ::OrderState::ReverseOrdered : ::OrderState::Unordered;
}
