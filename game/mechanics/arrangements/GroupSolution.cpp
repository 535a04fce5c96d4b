#include "game/mechanics/arrangements/GroupSolution.h"

#include <algorithm>
#include <limits>

#include "engine/physics/Collider.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(GroupSolution)

std::vector<DragObject*> GroupSolution::Neighbours(const DragObject& dragObj) {
  std::vector<DragObject*> neighbours;
  for (Collider* neighbour : dragObj.activeTargets)
    if (auto* owner = neighbour ? neighbour->object().GetInParents<DragObject>(Inactive::Included) : nullptr)
      neighbours.push_back(owner);
  return neighbours;
}

// ---- Each A by any B

static int CountNeighboursIn(const std::vector<Ref<SceneObject>>& group, const DragObject& dragObj) {
  const std::vector<DragObject*> neighbours = GroupSolution::Neighbours(dragObj);
  return static_cast<int>(std::count_if(neighbours.begin(), neighbours.end(), [&](const DragObject* neighbour) {
    return Helpers::Contains(group, &neighbour->object());
  }));
}

void GroupSolution::UpdateGroups() {
  for (Group& group : groups) group.groupIsComplete = GroupIsComplete(group);
}

bool GroupSolution::GroupIsComplete(const Group& group) const {
  if (solutionType != SolutionType::EachAAnyB) return true;
  return std::all_of(group.groupA.begin(), group.groupA.end(), [&](SceneObject* object) {
    const auto* dragObj = object ? object->Get<DragObject>() : nullptr;
    return dragObj && CountNeighboursIn(group.groupB, *dragObj) > 0;
  });
}

std::vector<const GroupSolution::Group*> GroupSolution::GetGroupsForObject(const DragObject& dragObj) const {
  std::vector<const Group*> found;
  for (const Group& group : groups)
    if (Helpers::Contains(group.groupA, &dragObj.object())) found.push_back(&group);
  return found;
}

std::vector<const GroupSolution::Group*> GroupSolution::ProximalGroupsToObject(const DragObject& dragObj) const {
  std::vector<const Group*> found;
  for (const Group* group : GetGroupsForObject(dragObj))
    found.insert(found.end(), CountNeighboursIn(group->groupB, dragObj), group);
  return found;
}

// ---- Equal shares

int GroupSolution::GetDistributionFactor() const {
  if (solutionType != SolutionType::EqualDistribution) return -1;
  int least = std::numeric_limits<int>::max();
  if (objectSets)
    for (const ObjectSets::ObjectSet& set : objectSets->sets)
      least = std::min(least, static_cast<int>(set.objects.size()));
  return least;
}
