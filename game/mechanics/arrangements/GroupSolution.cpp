#include "game/mechanics/arrangements/GroupSolution.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <ranges>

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

// ---- Together

using Members = std::vector<DragObject*>;

static Members MembersOf(const ObjectSets::ObjectSet& set) {
  Members members;
  for (LevelObject* object : set.objects)
    if (auto* dragObj = dynamic_cast<DragObject*>(object)) members.push_back(dragObj);
  return members;
}

static bool Touch(const Members& members) {
  if (members.empty()) return false;
  Members reached{members.front()};
  for (std::size_t i = 0; i < reached.size(); ++i)  // more are reached meanwhile
    for (DragObject* neighbour : GroupSolution::Neighbours(*reached[i]))
      if (Helpers::Contains(members, neighbour) && !Helpers::Contains(reached, neighbour)) reached.push_back(neighbour);
  return reached.size() == members.size();
}

bool GroupSolution::IsTogether(const DragObject& dragObj) const {
  return objectSets && std::ranges::any_of(objectSets->sets, [&](const ObjectSets::ObjectSet& set) {
           const Members members = MembersOf(set);
           return Helpers::Contains(members, &dragObj) && Touch(members);
         });
}

bool GroupSolution::AreAllTogether() const {
  return solutionType == SolutionType::MatchSets && objectSets &&
         std::ranges::all_of(objectSets->sets, [](const auto& set) { return Touch(MembersOf(set)); });
}

// ---- In parts of the table

static bool AreParted(const Members& a, const Members& b) {
  constexpr float room = 2.6f;  // from middle to middle: an aisle that is seen
  const auto areParted = [&](float Vec3::* along) {
    const auto place = [along](const DragObject* member) { return member->object().Position().*along; };
    const auto [firstA, lastA] = std::ranges::minmax(a | std::views::transform(place));
    const auto [firstB, lastB] = std::ranges::minmax(b | std::views::transform(place));
    return firstA - lastB > room || firstB - lastA > room;
  };
  return areParted(&Vec3::x) || areParted(&Vec3::y);
}

// None lies far off from all others.
static bool AreNear(const Members& members) {
  constexpr float far = 4.2f;
  Members reached{members.front()};
  for (std::size_t i = 0; i < reached.size(); ++i)  // more are reached meanwhile
    for (DragObject* member : members)
      if (!Helpers::Contains(reached, member) &&
          Length((member->object().Position() - reached[i]->object().Position()).xy()) < far)
        reached.push_back(member);
  return reached.size() == members.size();
}

bool GroupSolution::LiesInParts() const {
  if (solutionType != SolutionType::MatchSets || !objectSets) return false;
  std::vector<Members> parts;
  for (const ObjectSets::ObjectSet& set : objectSets->sets) {
    Members members = MembersOf(set);
    if (members.size() < 3 || !AreNear(members)) return false;  // two are soon side by side by chance
    if (!std::ranges::all_of(parts, [&](const Members& part) { return AreParted(part, members); })) return false;
    parts.push_back(std::move(members));
  }
  return true;
}

bool GroupSolution::HasWholeSetAround(const GroupSolution& smaller) const {
  return objectSets && std::ranges::any_of(objectSets->sets, [&](const ObjectSets::ObjectSet& set) {
           const Members members = MembersOf(set);
           return Touch(members) &&
                  std::ranges::any_of(smaller.objectSets->sets, [&](const ObjectSets::ObjectSet& part) {
                    return part.objects.size() < members.size() &&
                           Helpers::ListContainsSublist(members, MembersOf(part));
                  });
         });
}

// Nothing else lies in between, and no gap is wider than one more would need.
static bool HaveARow(Members& members, const std::vector<Ref<DragObject>>& all, bool isLevel) {
  constexpr float crooked = 0.7f, widest = 3.6f, thick = 1;
  const auto along = [&](const DragObject* thing) {
    const Vec2 at = thing->object().Position().xy();
    return isLevel ? at : Vec2{at.y, at.x};
  };
  std::ranges::sort(members, {}, [&](const DragObject* thing) { return along(thing).x; });
  const Vec2 first = along(members.front()), last = along(members.back());
  for (std::size_t i = 1; i < members.size(); ++i) {
    const Vec2 step = along(members[i]) - along(members[i - 1]);
    if (step.x > widest || std::abs(along(members[i]).y - first.y) > crooked) return false;
  }
  return std::ranges::none_of(all, [&](const DragObject* other) {
    if (!other || Helpers::Contains(members, other)) return false;
    const Vec2 at = along(other);
    return at.x > first.x && at.x < last.x && std::abs(at.y - first.y) < thick;
  });
}

void GroupSolution::LinkRows(const std::vector<Ref<DragObject>>& all) const {
  if (!objectSets) return;
  for (const ObjectSets::ObjectSet& set : objectSets->sets) {
    Members members = MembersOf(set);
    const bool isHeld = std::ranges::any_of(members, [](const DragObject* member) { return member->isBeingHeld; });
    if (members.size() < 3 || isHeld || (!HaveARow(members, all, true) && !HaveARow(members, all, false))) continue;
    for (std::size_t i = 1; i < members.size(); ++i) {
      members[i]->AddActiveTarget(*members[i - 1]->collider);
      members[i - 1]->AddActiveTarget(*members[i]->collider);
    }
  }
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
