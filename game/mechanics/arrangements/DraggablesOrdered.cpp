#include "game/mechanics/arrangements/DraggablesOrdered.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Log.h"
#include "engine/core/Waits.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(DraggablesOrdered)

void DraggablesOrdered::Enabled() {
  Draggables::Enabled();
  if (elasticTargetSpacing)
    GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &DraggablesOrdered::SetupElasticTargets);
}

void DraggablesOrdered::Started() {
  Draggables::Started();
  for (const SceneObject* solution : solutions)
    if (solution && !GetOrderForSolution(*solution))
      LogError(solution->name + " is missing an ObjectOrder component and will be ignored.");
}

ObjectsOrder* DraggablesOrdered::GetOrderForSolution(const SceneObject& solution) {
  return solution.Get<ObjectsOrder>();
}

// ---- What stands in a row

DraggablesOrdered::Targets DraggablesOrdered::SortTargets(Targets targetsToSort) const {
  auto along = [this](const Collider* target) {
    Vec3 place = target->object().Position();
    return sortType == TargetSortType::XAxis ? place.x : place.y;
  };
  if (sortType != TargetSortType::Index)
    StableSort(targetsToSort, [&](Collider* a, Collider* b) { return along(a) < along(b); });
  return targetsToSort;
}

std::vector<DragObject*> DraggablesOrdered::GetObjectsOccupyingTargets(const Targets& targets) const {
  const Targets row = SortTargets(targets);
  std::vector<DragObject*> occupants(row.size());
  for (DragObject* dragObj : dragObjects)
    if (int index = dragObj ? Helpers::IndexOf(row, dragObj->SortActiveTargets()) : -1; index >= 0)
      occupants[index] = dragObj;
  return occupants;
}

int DraggablesOrdered::ObjectTargetIndex(const DragObject& dragObj, const Targets& targets) const {
  return Helpers::IndexOf(GetObjectsOccupyingTargets(targets), &dragObj);
}

DragObject* DraggablesOrdered::GetObjectOccupyingTargetAtIndex(const Targets& targets, int index) const {
  const std::vector<DragObject*> occupants = GetObjectsOccupyingTargets(targets);
  return index >= 0 && index < static_cast<int>(occupants.size()) ? occupants[index] : nullptr;
}

// ---- Which orders it follows

std::vector<SceneObject*> DraggablesOrdered::GetObjectActiveSolutions(DragObject& dragObj) {
  std::vector<SceneObject*> found;
  for (SceneObject* solution : solutions) {
    ObjectsOrder* order = solution ? GetOrderForSolution(*solution) : nullptr;
    for (SceneObject* group : order ? targetGroups : std::vector<Ref<SceneObject>>()) {
      const std::vector<DragObject*> occupants =
          group ? GetObjectsOccupyingTargets(GetTargetsInGroup(*group)) : std::vector<DragObject*>();
      const int index = Helpers::IndexOf(occupants, &dragObj);
      const bool mayStandThere =
          order->ObjectInOrder(dragObj.object(), index) || (matchAnyTarget && order->HasObjectAtIndex(index));
      if (!mayStandThere) continue;
      ObjectsOrder::Objects row;
      for (DragObject* occupant : occupants) row.push_back(occupant ? &occupant->object() : nullptr);
      if (order->OrderMatches(row, true)) found.push_back(solution);
    }
  }
  return found;
}

void DraggablesOrdered::CheckObjectsPlacement(DragObject&, bool) {
  m_nextToCheck = 0;
  if (!m_placementCheck.IsRunning()) m_placementCheck = CheckAllPlacements();
}

Routine DraggablesOrdered::CheckAllPlacements() {
  while (m_nextToCheck < dragObjects->size()) {
    co_await EndOfFrame();
    DragObject* dragObj = m_nextToCheck < dragObjects->size() ? dragObjects[m_nextToCheck] : nullptr;
    ++m_nextToCheck;  // before the check, which may begin all anew
    if (dragObj && !dragObj->isBeingHeld) Draggables::CheckObjectsPlacement(*dragObj, true);
  }
  m_placementCheck = {};  // whatever the answer sets off may begin a new one
  UpdateSolvedCondition();
}

bool DraggablesOrdered::CheckSolved() {
  if (orderStatesMustMatch) {
    std::vector<OrderState> states;
    for (const SceneObject* solution : validSolutions)
      if (const ObjectsOrder* order = solution ? GetOrderForSolution(*solution) : nullptr)
        states.push_back(order->OrderState);
    const bool allAlike = !states.empty() && std::count(states.begin(), states.end(), states[0]) == std::ssize(states);
    if (!allAlike || states[0] == OrderState::Unordered) return false;
  }
  return Draggables::CheckSolved();
}

// ---- Rows that make room

void DraggablesOrdered::SetupElasticTargets(LevelInterface&) {
  m_elasticTargetsInitialBoundsDict.clear();
  for (const SceneObject* group : targetGroups) {
    std::vector<Bounds> boxes;
    for (const Collider* target : group ? GetTargetsInGroup(*group) : Targets()) boxes.push_back(target->WorldBounds());
    if (!boxes.empty()) m_elasticTargetsInitialBoundsDict[group] = Helpers::CalculateCombinedBounds(boxes);
  }
}

void DraggablesOrdered::OnDropObject(DragObject& dragObj) {
  Draggables::OnDropObject(dragObj);
  if (elasticTargetSpacing) ElasticTargetSpacing();
}

void DraggablesOrdered::ElasticTargetSpacing() {
  if (allTargets->empty() || sortType == TargetSortType::Index) return;
  for (const SceneObject* group : targetGroups) {
    auto bounds = m_elasticTargetsInitialBoundsDict.find(group);
    if (group && bounds != m_elasticTargetsInitialBoundsDict.end())
      SpreadTargets(SortTargets(GetTargetsInGroup(*group)), bounds->second);
  }
}

float DraggablesOrdered::GetElasticTargetSize(const Targets& targets, int targetIndex) const {
  const DragObject* occupant = GetObjectOccupyingTargetAtIndex(targets, targetIndex);
  const Collider* sized = SortTargets(targets)[targetIndex];
  if (occupant && occupant->collider) sized = occupant->collider;
  const Vec3 size = sized->WorldBounds().Size();
  return sortType == TargetSortType::YAxis ? size.y : size.x;
}

// The outermost ones touch the row's ends, and the gaps between them are equal.
void DraggablesOrdered::SpreadTargets(const Targets& row, const Bounds& bounds) {
  const int count = static_cast<int>(row.size());
  const bool isUpright = sortType == TargetSortType::YAxis;
  const std::vector<DragObject*> occupants = GetObjectsOccupyingTargets(row);
  std::vector<float> sizes;
  for (int i = 0; i < count; ++i) sizes.push_back(GetElasticTargetSize(row, i));
  const float start = isUpright ? bounds.Min().y : bounds.Min().x, end = isUpright ? bounds.Max().y : bounds.Max().x;
  const float gap = count > 1 ? (end - start - std::accumulate(sizes.begin(), sizes.end(), 0.0f)) / (count - 1) : 0;

  float edge = start;
  for (int i = 0; i < count; ++i) {
    Vec3 place = row[i]->object().Position();
    (isUpright ? place.y : place.x) = edge + sizes[i] / 2;
    place.z = 0;
    row[i]->object().SetPosition(place);
    if (occupants[i]) occupants[i]->MoveObjectToPosition(place, elasticSpeed, elasticTweenType);
    edge += sizes[i] + gap;
  }
}
