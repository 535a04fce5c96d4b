#include "game/mechanics/arrangements/GroupSolution.h"

#include <algorithm>
#include <limits>

#include "engine/maths/StableSort.h"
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

// ---- Rows

namespace {

struct Member {
  float height;  // across the rows
  float along;
  std::size_t set;
};

}  // namespace

// One that lies far off isn't in the row yet, however level.
static bool AreEvenlySpaced(const std::vector<Member>& members, std::size_t length) {
  constexpr float uneven = 2.5f;
  float widest = 0, narrowest = std::numeric_limits<float>::max();
  for (std::size_t first = 0; first < members.size(); first += length) {
    std::vector<float> row;
    for (std::size_t i = first; i < first + length; ++i) row.push_back(members[i].along);
    std::ranges::sort(row);
    for (std::size_t i = 1; i < length; ++i) {
      widest = std::max(widest, row[i] - row[i - 1]);
      narrowest = std::min(narrowest, row[i] - row[i - 1]);
    }
  }
  return widest < uneven * narrowest;
}

// The members are sorted by height.
static bool LieInRows(const std::vector<Member>& members, std::size_t length) {
  constexpr float crookedness = 0.33f;  // of a row, beside the gap to the next
  std::vector<std::size_t> sets;        // as the rows follow each other
  float thickest = 0, narrowest = std::numeric_limits<float>::max();
  for (std::size_t first = 0; first < members.size(); first += length) {
    const Member &lowest = members[first], &highest = members[first + length - 1];
    if (std::any_of(&lowest, &highest, [&](const Member& member) { return member.set != highest.set; })) return false;
    thickest = std::max(thickest, highest.height - lowest.height);
    if (first > 0) narrowest = std::min(narrowest, lowest.height - members[first - 1].height);
    if (!sets.empty() && sets.back() == lowest.set) continue;
    if (Helpers::Contains(sets, lowest.set)) return false;
    sets.push_back(lowest.set);
  }
  return thickest < crookedness * narrowest && AreEvenlySpaced(members, length);
}

bool GroupSolution::LiesInRows() const {
  if (solutionType != SolutionType::MatchSets || !objectSets) return false;
  for (const bool areLevel : {true, false}) {
    std::vector<Member> members;
    for (std::size_t set = 0; set < objectSets->sets.size(); ++set)
      for (const LevelObject* object : objectSets->sets[set].objects)
        if (const Vec2 at = object ? object->object().Position().xy() : Vec2(); object)
          members.push_back(areLevel ? Member{at.y, at.x, set} : Member{at.x, at.y, set});
    StableSort(members, [](const Member& a, const Member& b) { return a.height < b.height; });
    for (std::size_t rows = 2; rows <= members.size() / 2; ++rows)
      if (members.size() % rows == 0 && LieInRows(members, members.size() / rows)) return true;
  }
  return false;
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
