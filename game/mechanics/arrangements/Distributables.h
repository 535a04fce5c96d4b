#pragma once
#include <map>

#include "game/mechanics/arrangements/DistributedObjectsSolution.h"
#include "game/objects/Draggables.h"
#include "game/objects/ObjectSets.h"

// The puzzle of handing things out: it only counts how many of which kind lie on each target. Its objects need
// `shareTargets` for that.
class Distributables : public Draggables {
 public:
  using SolutionCondition = DistributedObjectsSolution::SolutionCondition;

  std::vector<Ref<DistributedObjectsSolution>> DistributionSolutions;  // the accepted ones; the last that holds counts
  SETTINGS(Draggables, DistributionSolutions)

  Ref<DistributedObjectsSolution> activeSolution;  // that held at the last check, or none

  bool CheckSolved() override;
  int GetSolutionId() override;  // its place in the solution sets, or without them in the list above

  // ---- Conditions, as the objects lay at the last update
  void UpdateTargetToDragObjectDictionary();
  bool ConditionMet(const SolutionCondition& condition) const;
  bool SetsMeetExactMatch(const SolutionCondition& condition) const;  // the whole category, and nothing else
  bool SetsMeetExclusion(const SolutionCondition& condition) const;
  bool SetsMeetMinimum(const SolutionCondition& condition) const;  // never on an empty target
  bool SetsMeetMaximum(const SolutionCondition& condition) const;
  bool TargetHasExactSetMatch(const Collider& target, const ObjectSets::ObjectSet& set) const;

 private:
  using Objects = std::vector<Ref<DragObject>>;

  bool Holds(const DistributedObjectsSolution& solution) const;
  const Objects& ObjectsOn(const Collider& target) const;

  std::map<const Collider*, Objects> m_targetToObjectDictionary;
};
