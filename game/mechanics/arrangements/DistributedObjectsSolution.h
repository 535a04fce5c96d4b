#pragma once
#include "engine/core/Component.h"

class Collider;
class ObjectSets;

// One way to spread the objects of a Distributables over its targets: all of its conditions hold.
class DistributedObjectsSolution : public Component {
 public:
  INNER_ENUM(ConditionType, EXACT_MATCH, EXCLUSION, MINIMUM, MAXIMUM)
  struct SolutionCondition {
    Ref<ObjectSets> category;  // its first set is what counts here: all stars, say
    ConditionType type = ConditionType::EXACT_MATCH;
    std::vector<Ref<Collider>> applicableTargets;
    int requiredCount = 0;           // on each target, for MINIMUM and MAXIMUM
    int targetRequirementCount = 0;  // so many of the targets have to comply
    RECORD(category, type, applicableTargets, requiredCount, targetRequirementCount)
  };

  std::vector<SolutionCondition> conditions;
  bool AllowUnplacedObjectsInSolution = false;  // some may be left over
  SETTINGS(Component, conditions, AllowUnplacedObjectsInSolution)
};
