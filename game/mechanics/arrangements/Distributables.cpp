#include "game/mechanics/arrangements/Distributables.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/helpers/Lists.h"
#include "game/objects/SolutionSets.h"

REGISTER_COMPONENT(Distributables)

using Condition = DistributedObjectsSolution::SolutionCondition;
using ConditionType = DistributedObjectsSolution::ConditionType;

bool Distributables::CheckSolved() {
  UpdateTargetToDragObjectDictionary();
  activeSolution = nullptr;
  int found = 0;
  for (DistributedObjectsSolution* solution : DistributionSolutions)
    if (solution && Holds(*solution)) activeSolution = solution, ++found;
  if (found == 0) SolutionId = -1;
  if (found > 1) LogWarning("Multiple correct solutions found for Distributable " + object().name);
  return found > 0;
}

int Distributables::GetSolutionId() {
  if (!activeSolution) return -1;
  return solutionSets ? solutionSets->GetSetIndexForSolution(activeSolution->object())
                      : Helpers::IndexOf(DistributionSolutions, activeSolution);
}

bool Distributables::Holds(const DistributedObjectsSolution& solution) const {
  return std::all_of(solution.conditions.begin(), solution.conditions.end(),
                     [this](const Condition& condition) { return ConditionMet(condition); }) &&
         (solution.AllowUnplacedObjectsInSolution || LevelObject::AreAllPlaced(dragObjects));
}

// ---- What lies where

void Distributables::UpdateTargetToDragObjectDictionary() {
  m_targetToObjectDictionary.clear();
  for (DragObject* dragObj : dragObjects)
    if (const Collider* target = dragObj && !dragObj->isBeingHeld ? dragObj->SortActiveTargets() : nullptr)
      m_targetToObjectDictionary[target].push_back(dragObj);
}

const Distributables::Objects& Distributables::ObjectsOn(const Collider& target) const {
  static const Objects s_none;
  auto found = m_targetToObjectDictionary.find(&target);
  return found == m_targetToObjectDictionary.end() ? s_none : found->second;
}

// ---- Conditions

static const ObjectSets::ObjectSet& CategoryOf(const Condition& condition) {
  static const ObjectSets::ObjectSet s_nothing;
  return condition.category && !condition.category->sets.empty() ? condition.category->sets[0] : s_nothing;
}

template <class Question> static bool EnoughTargets(const Condition& condition, Question complies) {
  const auto& targets = condition.applicableTargets;
  return std::count_if(targets.begin(), targets.end(), [&](Collider* target) { return target && complies(*target); }) >=
         condition.targetRequirementCount;
}

template <class List> static int CountMembers(const List& objects, const ObjectSets::ObjectSet& set) {
  return static_cast<int>(std::count_if(objects.begin(), objects.end(), [&](DragObject* dragObj) {
    return dragObj && Helpers::Contains(set.objects, dragObj);
  }));
}

bool Distributables::ConditionMet(const Condition& condition) const {
  switch (condition.type) {
    case ConditionType::EXACT_MATCH: return SetsMeetExactMatch(condition);
    case ConditionType::EXCLUSION: return SetsMeetExclusion(condition);
    case ConditionType::MINIMUM: return SetsMeetMinimum(condition);
    case ConditionType::MAXIMUM: return SetsMeetMaximum(condition);
  }
  LogError("Check for condition " + std::to_string(static_cast<int>(condition.type)) +
           " is missing and will be marked as met by default.");
  return true;
}

bool Distributables::SetsMeetExactMatch(const Condition& condition) const {
  return EnoughTargets(condition,
                       [&](const Collider& target) { return TargetHasExactSetMatch(target, CategoryOf(condition)); });
}

bool Distributables::SetsMeetExclusion(const Condition& condition) const {
  Condition none = condition;
  none.requiredCount = 0;
  return SetsMeetMaximum(none);
}

bool Distributables::SetsMeetMinimum(const Condition& condition) const {
  return EnoughTargets(condition, [&](const Collider& target) {
    const Objects& objects = ObjectsOn(target);
    return !objects.empty() && CountMembers(objects, CategoryOf(condition)) >= condition.requiredCount;
  });
}

bool Distributables::SetsMeetMaximum(const Condition& condition) const {
  return EnoughTargets(condition, [&](const Collider& target) {
    return CountMembers(ObjectsOn(target), CategoryOf(condition)) <= condition.requiredCount;
  });
}

bool Distributables::TargetHasExactSetMatch(const Collider& target, const ObjectSets::ObjectSet& set) const {
  const Objects& objects = ObjectsOn(target);
  return objects.size() == set.objects.size() && CountMembers(objects, set) == static_cast<int>(objects.size());
}
