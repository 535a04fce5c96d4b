#pragma once
#include "engine/core/Component.h"
#include "game/objects/OrderState.h"

class IndexedAttribute;

// One set of states that answers a puzzle: each attribute at an index of its own, or, with `matchOrder`, their indexes
// in this order, whichever attribute has which.
class IndexedSolution : public Component {
 public:
  struct IndexSolution {
    Ref<::IndexedAttribute> IndexedAttribute;  // not needed with `matchOrder`
    int Index = 0;
    RECORD(IndexedAttribute, Index)
  };
  using Attributes = std::vector<Ref<IndexedAttribute>>;

  std::vector<IndexSolution> Solutions;  // an attribute may have several that are right
  bool matchOrder = false;
  bool acceptReverse = false;
  SETTINGS(Component, Solutions, matchOrder, acceptReverse)

  ::OrderState OrderState = ::OrderState::Unordered;  // of the last OrderEquals

  bool IndexMatches(const IndexedAttribute& attribute) const;
  bool IndexesMatch(const Attributes& attributes) const;                // each of them, and there are some
  bool ObjectMatchesIndex(const SceneObject& object, int index) const;  // of an attribute on the object itself

  bool IsIndexOrdered(int index, int orderIndex) const;            // it may stand at this place of the order
  bool IndexesOrdersMatch(const std::vector<int>& indexes) const;  // forwards; what comes after the order is free
  ::OrderState OrderEquals(const std::vector<int>& indexes);
  bool OrderMatches(const std::vector<int>& indexes) { return OrderEquals(indexes) != ::OrderState::Unordered; }
};
