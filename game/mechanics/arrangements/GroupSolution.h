#pragma once
#include "engine/core/Component.h"

class DragObject;
class ObjectSets;

// One way to heap up the objects of a Groupables.
class GroupSolution : public Component {
 public:
  // MatchSets: each heap is one of the object sets, alone. EqualDistribution: each heap has the same share of every
  // set, as with one fork and two spoons a guest. EachAAnyB: in each of the groups, every object of A lies by one of B.
  INNER_ENUM(SolutionType, MatchSets, EqualDistribution, EachAAnyB)
  struct Group {
    std::vector<Ref<SceneObject>> groupA, groupB;
    bool groupIsComplete = false;  // as of the last look
    RECORD(groupA, groupB)
  };

  SolutionType solutionType = SolutionType::MatchSets;
  std::vector<Group> groups;
  Ref<ObjectSets> objectSets;
  int allowableCrossgroupConnections = 0;  // how many others a heap of MatchSets may touch
  Ref<GroupSolution> countsAs;             // what else follows the same rule; empty: a solution of its own
  float patience = 0;                      // seconds that they have to be left so: more may be meant
  SETTINGS(Component, solutionType, groups, objectSets, allowableCrossgroupConnections, countsAs, patience)

  static std::vector<DragObject*> Neighbours(const DragObject& dragObj);  // as its Groupables has found them

  void UpdateGroups();  // looks which of them are complete
  bool GroupIsComplete(const Group& group) const;
  std::vector<const Group*> GetGroupsForObject(const DragObject& dragObj) const;  // in whose A it is
  // Those of them whose B it touches, once for each touch.
  std::vector<const Group*> ProximalGroupsToObject(const DragObject& dragObj) const;
  bool ObjectIsProximalToGroup(const DragObject& dragObj) const { return !ProximalGroupsToObject(dragObj).empty(); }
  // Whether all lie in straight rows, level or upright, each of one set of MatchSets. Those of a set follow each other.
  bool LiesInRows() const;
  // Whether straight aisles, level or upright, part each set of MatchSets from all others, however loosely it lies.
  bool LiesInParts() const;
  // Of MatchSets: sets whose members touch each other, whatever else does.
  bool IsTogether(const DragObject& dragObj) const;  // its set
  bool AreAllTogether() const;
  const GroupSolution& Rule() const { return countsAs ? *countsAs : *this; }
  bool HasWholeSetAround(const GroupSolution& smaller) const;  // with more in it than a set of that one, and all of it
  void LinkRows(const std::vector<Ref<DragObject>>& all) const;  // makes neighbours of those that have a row for them
  int GetDistributionFactor() const;  // among how many heaps the sets are shared out; -1 for the other types
};
