#include "game/mechanics/arrangements/Groupables.h"

#include <algorithm>
#include <set>

#include "engine/physics/Physics.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/arrangements/GroupSolution.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(Groupables)

using SolutionType = GroupSolution::SolutionType;

void Groupables::Started() {
  SetObjects(groupObjects);
  RegisterObjectController();
  for (DragObject* dragObj : groupObjects)
    if (dragObj) dragObj->cullActiveTargetsOnPlaced = false;  // a placed one still gains neighbours
}

void Groupables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(groupObjects, this, &Groupables::ObjectDropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(groupObjects, this, &Groupables::ObjectIsMoving);
}

// What is let go may push others aside: then they count as they come to rest.
void Groupables::ObjectIsMoving(DragObject& pushed) {
  if (pushed.isBeingHeld || IsSolved) return;
  TheTweens.Cancel(m_lookAgain);
  m_lookAgain = TheTweens.Call(0.1f, {this, [this] { TestObjectsProximity(); }});
}

void Groupables::TestObjectsProximity(DragObject* objToTest) {
  if (objToTest) SetProximalObjects(*objToTest);
  else
    for (DragObject* dragObj : groupObjects)
      if (dragObj) SetProximalObjects(*dragObj);
  if (mayTouch) LinkRows();
  UpdateGroups();
  if (!IsSolved && TellSetsApart()) UpdateGroups();
  if (mayTouch && !GetSharedSolution() && LevelObject::AreAllPlaced(groupObjects)) KeepThoseThatLieAlone();
  MarkStray();
}

// ---- Neighbours and heaps

void Groupables::SetProximalObjects(DragObject& dragObj) {
  for (DragObject* other : groupObjects) {
    if (!other || other == &dragObj || !other->collider || !dragObj.collider) continue;
    const bool isHeld = dragObj.isBeingHeld || other->isBeingHeld;
    if (!isHeld && Physics::Separation(*dragObj.collider, *other->collider) < proximityMetric) {
      dragObj.AddActiveTarget(*other->collider);
      other->AddActiveTarget(*dragObj.collider);
    } else {
      dragObj.RemoveActiveTarget(*other->collider);
      other->RemoveActiveTarget(*dragObj.collider);
    }
  }
}

void Groupables::ObjectGroup::Add(DragObject& dragObj) {
  auto add = [this](DragObject& added) {
    if (!Contains(added)) objectsInGroup.push_back(&added);
  };
  add(dragObj);
  for (DragObject* neighbour : GroupSolution::Neighbours(dragObj)) add(*neighbour);
}

void Groupables::ObjectGroup::Add(const std::vector<Ref<DragObject>>& dragObjs) {
  for (DragObject* dragObj : dragObjs)
    if (dragObj) Add(*dragObj);
}

bool Groupables::ObjectGroup::Contains(const DragObject& dragObj) const {
  return Helpers::Contains(objectsInGroup, &dragObj);
}

bool Groupables::ObjectGroup::Intersects(const DragObject& dragObj) const {
  if (!dragObj.InsideTarget()) return false;
  return Contains(dragObj) || Helpers::ListsIntersect(GroupSolution::Neighbours(dragObj), objectsInGroup);
}

void Groupables::UpdateGroups() {
  m_globalObjectGroups.clear();
  for (DragObject* dragObj : groupObjects)
    if (dragObj && dragObj->InsideTarget()) UpdateGlobalGroupForObject(*dragObj);
  for (GroupSolution* solution : solutions)
    if (solution) solution->UpdateGroups();
  ManageSolutions();
  CheckPlaced();
}

// The object joins all heaps that it touches into one.
void Groupables::UpdateGlobalGroupForObject(DragObject& dragObj) {
  ObjectGroup joined;
  for (const ObjectGroup& group : m_globalObjectGroups)
    if (group.Intersects(dragObj)) joined.Add(group.objectsInGroup);
  std::erase_if(m_globalObjectGroups, [&](const ObjectGroup& group) { return group.Intersects(dragObj); });
  joined.Add(dragObj);
  m_globalObjectGroups.push_back(std::move(joined));
}

const Groupables::ObjectGroup* Groupables::GetGlobalGroupForObject(const DragObject& dragObj) const {
  for (const ObjectGroup& group : m_globalObjectGroups)
    if (group.Contains(dragObj)) return &group;
  return nullptr;
}

// ---- What the solutions say

void Groupables::ManageSolutions() {
  for (DragObject* dragObj : groupObjects) {
    if (!dragObj) continue;
    dragObj->activeSolutions.clear();
    for (GroupSolution* solution : solutions)
      if (solution && Accepts(*solution, *dragObj)) dragObj->activeSolutions.push_back(&solution->object());
  }
}

// What counts as another solution is accepted by that one. Each heap may follow the rule in a way of its own.
bool Groupables::Accepts(const GroupSolution& solution, const DragObject& dragObj) const {
  if (!dragObj.InsideTarget() || solution.countsAs) return false;
  if (solution.solutionType == SolutionType::EachAAnyB) return solution.ObjectIsProximalToGroup(dragObj);
  return std::ranges::all_of(m_globalObjectGroups, [&](const ObjectGroup& group) {
    return std::ranges::any_of(solutions, [&](const GroupSolution* way) {
      return way && &way->Rule() == &solution && Follows(group, *way);
    });
  });
}

bool Groupables::IsRight(DragObject& dragObj, const GroupSolution* rule) const {
  return std::ranges::any_of(solutions, [&](const GroupSolution* solution) {
    return solution && (!rule || &solution->Rule() == rule) && MayPlace(*solution, dragObj);
  });
}

bool Groupables::Follows(const ObjectGroup& heap, const GroupSolution& way, const DragObject* member) {
  return way.solutionType == SolutionType::MatchSets ? GroupMatchesObjectSet(way, heap, member)
                                                     : HasItsShare(way, heap);
}

const GroupSolution* Groupables::LeadingRule() const {
  const GroupSolution* leading = nullptr;
  std::ptrdiff_t most = 0;
  for (const GroupSolution* rule : solutions) {
    if (!rule || rule->countsAs) continue;
    const auto count =
        std::ranges::count_if(groupObjects, [&](DragObject* dragObj) { return dragObj && IsRight(*dragObj, rule); });
    if (count > most) leading = rule, most = count;
  }
  return leading;
}

// Each heap speaks for itself. Only once all are right, but by different rules, the fewer don't count.
void Groupables::CheckPlaced() {
  const bool areAllRight =
      std::ranges::all_of(groupObjects, [&](DragObject* dragObj) { return !dragObj || IsRight(*dragObj); });
  const GroupSolution* only = mayTouch && areAllRight ? LeadingRule() : nullptr;
  for (const Ref<DragObject>& dragObj : std::vector(groupObjects))
    if (dragObj) dragObj->SetPlaced(IsRight(*dragObj, only));
  UpdateSolvedCondition();
}

// Or all would look right, and nothing would end.
void Groupables::KeepThoseThatLieAlone() {
  const GroupSolution* leading = LeadingRule();
  for (const Ref<DragObject>& dragObj : std::vector(groupObjects)) {
    const ObjectGroup* heap = dragObj ? GetGlobalGroupForObject(*dragObj) : nullptr;
    if (!heap) continue;
    dragObj->SetPlaced(std::ranges::any_of(solutions, [&](const GroupSolution* way) {
      return way && &way->Rule() == leading && Follows(*heap, *way, dragObj);
    }));
  }
}

bool Groupables::IsPairByChance(const GroupSolution& solution, const DragObject& dragObj) const {
  const auto sets = solution.objectSets->GetSetsForObject(dragObj);
  if (sets.empty() || sets[0]->objects.size() > 2) return false;
  ObjectGroup around;  // and not what those touch in turn: nobody sees that this has to do with the pair
  for (LevelObject* member : sets[0]->objects)
    if (auto* one = dynamic_cast<DragObject*>(member)) around.Add(*one);
  return std::ranges::count_if(around.objectsInGroup, [&](const DragObject* other) {
           return std::ranges::none_of(solutions, [&](const GroupSolution* another) {
             return another && &another->Rule() == &solution.Rule() && another->IsTogether(*other);
           });
         }) > 1;
}

// A heap that is right counts at once, however the others lie.
bool Groupables::MayPlace(const GroupSolution& solution, DragObject& dragObj) const {
  switch (solution.solutionType) {
    case SolutionType::MatchSets: {
      if (mayTouch && solution.IsTogether(dragObj) && !IsPairByChance(solution, dragObj)) return true;
      const ObjectGroup* group = GetGlobalGroupForObject(dragObj);
      return group && GroupMatchesObjectSet(solution, *group, &dragObj);
    }
    case SolutionType::EqualDistribution: {
      const ObjectGroup* group = mayTouch ? GetGlobalGroupForObject(dragObj) : nullptr;
      return (group && HasItsShare(solution, *group)) || Helpers::Contains(dragObj.activeSolutions, &solution.object());
    }
    case SolutionType::EachAAnyB: {
      const auto groups = solution.GetGroupsForObject(dragObj);
      return std::any_of(groups.begin(), groups.end(), [](const auto* group) { return group->groupIsComplete; });
    }
  }
  return false;
}

// ---- Each heap is one set

bool Groupables::GroupMatchesObjectSet(const GroupSolution& solution, const ObjectGroup& group,
                                       const DragObject* objPresentInSet) {
  if (!solution.objectSets) return false;
  const std::vector<LevelObject*> heap(group.objectsInGroup.begin(), group.objectsInGroup.end());
  const ObjectSets::ObjectSet* set = solution.objectSets->ObjectsContainSet(heap, objPresentInSet);
  if (!set) return false;
  std::vector<DragObject*> members;
  for (LevelObject* member : set->objects)
    if (auto* dragObj = dynamic_cast<DragObject*>(member)) members.push_back(dragObj);
  return std::all_of(members.begin(), members.end(),
                     [&](const DragObject* member) {
                       return Helpers::ListsIntersect(GroupSolution::Neighbours(*member), members);
                     }) &&
         GroupObjectsAreContiguous(members) &&
         GetGroupConnectionsCount(members) - static_cast<int>(members.size()) <=
             solution.allowableCrossgroupConnections;
}

// Whether one gets from any of them to all others, with at most one step at a time on something else.
bool Groupables::GroupObjectsAreContiguous(const std::vector<DragObject*>& dragObjs) {
  auto areLinked = [](DragObject* a, DragObject* b) {
    const std::vector<DragObject*> nextToA = GroupSolution::Neighbours(*a);
    return Helpers::Contains(nextToA, b) || Helpers::ListsIntersect(nextToA, GroupSolution::Neighbours(*b));
  };
  if (dragObjs.empty()) return false;
  std::vector<DragObject*> reached{dragObjs.front()};
  for (std::size_t i = 0; i < reached.size(); ++i)  // more are reached meanwhile
    for (DragObject* other : dragObjs)
      if (!Helpers::Contains(reached, other) && areLinked(reached[i], other)) reached.push_back(other);
  return Helpers::ListContainsSublist(reached, dragObjs);
}

int Groupables::GetGroupConnectionsCount(const std::vector<DragObject*>& dragObjs) {
  std::set<DragObject*> connected(dragObjs.begin(), dragObjs.end());
  for (const DragObject* dragObj : dragObjs) {
    const std::vector<DragObject*> neighbours = GroupSolution::Neighbours(*dragObj);
    connected.insert(neighbours.begin(), neighbours.end());
  }
  return static_cast<int>(connected.size());
}

// ---- Each heap has its share

bool Groupables::HasItsShare(const GroupSolution& solution, const ObjectGroup& group) {
  const auto factor = static_cast<float>(solution.GetDistributionFactor());
  return solution.objectSets && std::ranges::all_of(solution.objectSets->sets, [&](const ObjectSets::ObjectSet& set) {
           const auto present = std::count_if(
               set.objects.begin(), set.objects.end(),
               [&](const Ref<LevelObject>& object) { return Helpers::Contains(group.objectsInGroup, object); });
           return static_cast<float>(present) == static_cast<float>(set.objects.size()) / factor;
         });
}

// ---- Rows

void Groupables::LinkRows() {
  for (const GroupSolution* solution : solutions)
    if (solution) solution->LinkRows(groupObjects);
}

const GroupSolution* Groupables::InRows() const {
  const GroupSolution* finest = nullptr;
  for (const GroupSolution* solution : solutions)
    if (solution && solution->LiesInRows() &&
        (!finest || solution->objectSets->sets.size() > finest->objectSets->sets.size()))
      finest = solution;
  return finest;
}

// Small sets don't count while a bigger one that holds them is whole: then it is the bigger ones that are being made.
const GroupSolution* Groupables::AllTogether() const {
  for (const GroupSolution* solution : solutions)
    if (solution && solution->AreAllTogether() && std::ranges::none_of(solutions, [&](const GroupSolution* other) {
          return other && other != solution && other->HasWholeSetAround(*solution);
        }))
      return solution;
  return nullptr;
}

// Whoever has put together some sets of another kind isn't done yet.
const GroupSolution* Groupables::InParts() const {
  constexpr int few = 4;
  for (const GroupSolution* solution : solutions)
    if (solution && solution->LiesInParts() && std::ranges::count_if(groupObjects, [&](const DragObject* dragObj) {
                                                 return dragObj && dragObj->Placed() && !solution->IsTogether(*dragObj);
                                               }) < few)
      return solution;
  return nullptr;
}

bool Groupables::TellSetsApart() {
  const bool isHeld = std::any_of(groupObjects.begin(), groupObjects.end(),
                                  [](const DragObject* dragObj) { return dragObj && dragObj->isBeingHeld; });
  if (isHeld) return false;
  const GroupSolution* found = acceptRows ? InRows() : nullptr;
  if (!found && mayTouch) found = AllTogether();
  if (!found && acceptRows) found = InParts();
  if (!found) return false;
  for (DragObject* a : groupObjects)
    for (DragObject* b : groupObjects) {
      if (!a || !b || a == b) continue;
      const auto setsOfA = found->objectSets->GetSetsForObject(*a), setsOfB = found->objectSets->GetSetsForObject(*b);
      if (Helpers::ListsIntersect(setsOfA, setsOfB)) a->AddActiveTarget(*b->collider);
      else a->RemoveActiveTarget(*b->collider);
    }
  return true;
}

// ---- Nearly right

// Of all that the member touches, or what touches that.
static std::vector<DragObject*> HeapAround(DragObject& member, const DragObject& without) {
  std::vector<DragObject*> heap{&member};
  for (std::size_t i = 0; i < heap.size(); ++i)  // more are reached meanwhile
    for (DragObject* neighbour : GroupSolution::Neighbours(*heap[i]))
      if (neighbour != &without && !Helpers::Contains(heap, neighbour)) heap.push_back(neighbour);
  return heap;
}

bool Groupables::IsRightWithout(const DragObject& stray, const GroupSolution& solution) {
  if (solution.solutionType != SolutionType::MatchSets || !solution.objectSets) return false;
  return std::ranges::all_of(solution.objectSets->sets, [&](const ObjectSets::ObjectSet& set) {
    std::vector<DragObject*> members;
    for (LevelObject* member : set.objects)
      if (auto* dragObj = dynamic_cast<DragObject*>(member); dragObj && dragObj != &stray) members.push_back(dragObj);
    if (members.empty()) return true;
    const std::vector<DragObject*> heap = HeapAround(*members[0], stray);
    return heap.size() == members.size() && Helpers::ListContainsSublist(heap, members);
  });
}

void Groupables::MarkStray() {
  const bool isRight = IsSolved || TheTweens.IsRunning(m_patience);
  DragObject* stray = nullptr;
  for (DragObject* dragObj : groupObjects)
    for (const GroupSolution* solution : solutions)
      if (!stray && dragObj && solution && !isRight && IsRightWithout(*dragObj, *solution)) stray = dragObj;
  for (DragObject* dragObj : groupObjects)
    if (dragObj) dragObj->isMisfit = dragObj == stray && !dragObj->isBeingHeld;
}

// ---- Solved

void Groupables::UpdateSolvedCondition() {
  const GroupSolution* shared = GetSharedSolution();
  const int id = shared ? Helpers::IndexOf(solutions, &shared->Rule()) : -1;
  const bool isRight = shared && LevelObject::AreAllPlaced(groupObjects);
  TheTweens.Cancel(m_patience);
  if (!isRight || IsSolved || shared->patience <= 0) return Report(isRight, id);
  const auto isHeld = [](const DragObject* dragObj) { return dragObj && dragObj->isBeingHeld; };
  const auto report = [this, id, isHeld] {
    if (std::ranges::none_of(groupObjects, isHeld)) Report(true, id);
  };
  m_patience = TheTweens.Call(shared->patience, {this, report});
}

GroupSolution* Groupables::GetSharedSolution() const {
  GroupSolution* shared = nullptr;
  for (GroupSolution* solution : solutions) {
    const bool isShared = solution && std::all_of(groupObjects.begin(), groupObjects.end(), [&](DragObject* dragObj) {
                            return !dragObj || Helpers::Contains(dragObj->activeSolutions, &solution->object());
                          });
    if (isShared && shared) return nullptr;
    if (isShared) shared = solution;
  }
  return shared;
}
