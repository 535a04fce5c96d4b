#include "game/objects/Draggables.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/objects/ITargetDelegate.h"
#include "game/objects/ObjectSets.h"
#include "game/objects/SolutionSets.h"

REGISTER_COMPONENT(Draggables)

using Solutions = std::vector<SceneObject*>;

void Draggables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(dragObjects, this, &Draggables::ObjectTaken);
  DraggablesBase::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectSnapped>(dragObjects, this, &Draggables::ObjectSnapped);
  GameEventManager::ListenToOwn<GameEvent_LevelConditionMet>(this, &Draggables::LevelConditionMet);
  GameEventManager::ListenToOwn<GameEvent_ObjectDependencyPlaced>(dragObjects, this,
                                                                  &Draggables::DependencyObjectPlaced);
}

void Draggables::Started() {
  DraggablesBase::Started();
  SetupObjects();
  if (solutions.empty()) solutions = targetGroups;
}

void Draggables::SetNewDragObjects(SharedList<Ref<LevelObject>> objects, bool clearAllLevelObjects) {
  dragObjects = {};
  for (LevelObject* object : objects)
    if (auto* dragObj = object ? object->object().Get<DragObject>() : nullptr) dragObjects->push_back(dragObj);
  if (!clearAllLevelObjects) return;
  SetObjects(objects, true);
  SetupObjects();
  SetTargets();
}

void Draggables::SetupObjects() {
  for (DragObject* dragObj : dragObjects) {
    if (!dragObj) continue;
    if (lockAxis != DragAxis::None) dragObj->SetLockAxis(lockAxis);
    if (dragBounds) dragObj->SetDragBounds(dragBounds);
    if (matchAnyTarget) dragObj->SetTargets(allTargets);
  }
}

// ---- Which solutions an object is part of

bool Draggables::IsTargetInSolution(const Collider& target, const SceneObject& solution) {
  return target.object().IsIn(solution);
}

Solutions Draggables::GetObjectActiveSolutions(DragObject& dragObj) {
  Solutions found;
  if (dragObj.matchTargetsSimultaneously && !dragObj.AllTargetsMatched()) return found;
  for (Collider* target : dragObj.activeTargets) {
    if (!target || !Helpers::Contains(dragObj.targets, target)) continue;
    for (SceneObject* solution : solutions)
      if (solution && IsTargetInSolution(*target, *solution) && !Helpers::Contains(found, solution))
        found.push_back(solution);
  }
  return found;
}

void Draggables::ActiveSolutions(DragObject& dragObj) {
  Solutions now = GetObjectActiveSolutions(dragObj);
  std::vector<Ref<SceneObject>>& known = dragObj.activeSolutions;
  bool isNew = false;
  for (SceneObject* solution : now)
    if (!Helpers::Contains(known, solution)) known.push_back(solution), isNew = true;
  auto isOver = [&](SceneObject* solution) {
    return Helpers::Contains(solutions, solution) && !Helpers::Contains(now, solution);
  };
  if (std::erase_if(known, isOver) == 0 && !isNew) return;
  GameEventManager::AddGameEvent<GameEvent_SolutionChanged>({.LevelObject = &dragObj});
  ManageSolutions();
}

bool Draggables::ObjectHasRelevantActiveSolution(const DragObject& dragObj) const {
  return dragObj.HasSolution() && Helpers::ListsIntersect(dragObj.activeSolutions, solutions);
}

bool Draggables::ObjectHasValidSolution(const DragObject& dragObj) const {
  return Helpers::ListsIntersect(dragObj.activeSolutions, validSolutions);
}

// ---- Placing

void Draggables::CheckObjectsPlacement(DragObject& checked, bool bypassSolvedCheck) {
  Ref<DragObject> dragObj = &checked;  // its events may end it
  ActiveSolutions(checked);
  if (dragObj && TryCheckObjectsPlacement(*dragObj)) {
    if (!dragObj->Placed() && TryPlaceObject(*dragObj) && dragObj) DraggablesObjectPlaced(*dragObj);
  } else if (dragObj && !dragObj->HasSolution()) {
    dragObj->SetPlaced(false);
  }
  ManageSolutions();
  if (!bypassSolvedCheck) UpdateSolvedCondition();
}

bool Draggables::TryCheckObjectsPlacement(DragObject& dragObj) {
  Collider* target = dragObj.ActiveTarget();
  if (!target || (targetDelegate && !targetDelegate->PermitTargetDetection(dragObj, *target))) return false;
  return (!dragObj.matchTargetsSimultaneously || dragObj.AllTargetsMatched()) && ObjectHasValidSolution(dragObj);
}

bool Draggables::TryPlaceObject(DragObject& dragObj) {
  bool canPlace = dragObj.CanPlace();
  dragObj.SetPlaced(canPlace);
  return canPlace;
}

// ---- Which solutions are still open

// Without doDisableSolutions, those that any object lies on; with it, those that all such objects lie on.
void Draggables::ManageSolutions() {
  validSolutions.clear();
  if (doDisableSolutions) validSolutions = solutions;
  for (DragObject* dragObj : dragObjects) {
    if (!dragObj || !ObjectHasRelevantActiveSolution(*dragObj)) continue;
    const std::vector<Ref<SceneObject>>& active = dragObj->activeSolutions;
    if (doDisableSolutions && solutions.size() > 1) {
      std::erase_if(validSolutions, [&](SceneObject* solution) { return !Helpers::Contains(active, solution); });
    } else {
      for (SceneObject* solution : active)
        if (!Helpers::Contains(validSolutions, solution)) validSolutions.push_back(solution);
    }
  }
  if (doDisableSolutions) SetSolutionsActive();
}

void Draggables::SetSolutionsActive() {
  if (validSolutions.empty()) return;
  for (SceneObject* solution : std::vector(solutions))
    if (solution) solution->SetActive(Helpers::Contains(validSolutions, solution));
}

// ---- Solved

void Draggables::UpdateSolvedCondition() {
  if (CheckSolved()) Report(true, GetSolutionId());
  else Report(false);
  MarkMisfits();
}

// ---- What is wrong

bool Draggables::IsPartOfDisorder(const LevelObject& thing) const {
  return matchAnyTarget && !IsSolved && Helpers::Contains(*dragObjects, &thing);
}

const SceneObject* Draggables::NearestSolution() const {
  auto hasPlace = [](const DragObject* thing) { return !thing || (thing->InsideTarget() && !thing->isBeingHeld); };
  if (!std::all_of(dragObjects.begin(), dragObjects.end(), hasPlace)) return nullptr;
  const SceneObject* nearest = nullptr;
  long most = 0;
  for (const SceneObject* solution : solutions) {
    const long fitting = std::count_if(dragObjects.begin(), dragObjects.end(), [&](const DragObject* thing) {
      return thing && Helpers::Contains(thing->activeSolutions, solution);
    });
    if (fitting > most) nearest = solution, most = fitting;
  }
  const int set = nearest && solutionSets ? solutionSets->GetSetIndexForSolution(*nearest) : -1;
  return set != -1 && solutionSets->sets[set].isCombinedSolution ? nullptr : nearest;  // it has only some of the things
}

void Draggables::MarkMisfits() {
  const SceneObject* nearest = IsSolved ? nullptr : NearestSolution();
  for (DragObject* thing : dragObjects) {
    if (!thing) continue;
    const bool mayStay = IsSolved || !thing->InsideTarget() || thing->AllowSolutionless() ||
                         Helpers::ListsIntersect(thing->activeTargets, thing->targets);
    const bool standsOut = nearest && !Helpers::Contains(thing->activeSolutions, nearest);
    thing->isMisfit = !thing->isBeingHeld && (!mayStay || standsOut);
  }
}

bool Draggables::CheckSolved() {
  if (!LevelObject::AreAllPlaced(dragObjects) || (objectSets && !ObjectsSetsSatisfied())) return false;
  std::vector<DragObject*> present(dragObjects.begin(), dragObjects.end());
  std::erase(present, nullptr);
  m_sharedSolution = GetSharedSolution(present);
  return m_sharedSolution;
}

bool Draggables::ObjectsSetsSatisfied() const {
  auto agree = [this](const ObjectSets::ObjectSet& set) {
    return std::count_if(solutions.begin(), solutions.end(), [&](SceneObject* solution) {
             return std::all_of(set.objects.begin(), set.objects.end(), [&](LevelObject* member) {
               auto* dragObj = dynamic_cast<DragObject*>(member);
               return dragObj && Helpers::Contains(dragObj->activeSolutions, solution);
             });
           }) == 1;
  };
  return std::all_of(objectSets->sets.begin(), objectSets->sets.end(), agree);
}

SceneObject* Draggables::GetSharedSolution(const std::vector<DragObject*>& objectsToTest) const {
  Solutions shared(solutions.begin(), solutions.end()), seen;
  for (DragObject* dragObj : objectsToTest) {
    if (dragObj->AllowSolutionless()) continue;
    const std::vector<Ref<SceneObject>>& active = dragObj->activeSolutions;
    if (!Helpers::ListsIntersect(active, solutions)) return nullptr;
    seen.insert(seen.end(), active.begin(), active.end());
    std::erase_if(shared, [&](SceneObject* solution) { return !Helpers::Contains(active, solution); });
  }
  if (solutionSets && shared.empty() && !seen.empty()) {  // the objects may be spread over one combined arrangement
    std::erase_if(seen, [this](SceneObject* solution) { return !Helpers::Contains(solutions, solution); });
    for (const SolutionSets::SolutionSet& set : solutionSets->sets) {
      auto isInSet = [&](SceneObject* solution) { return Helpers::Contains(set.solutions, solution); };
      if (set.isCombinedSolution && std::all_of(seen.begin(), seen.end(), isInSet))
        shared.push_back(set.solutions.front());
    }
  }
  return shared.size() == 1 ? shared[0] : nullptr;
}

int Draggables::GetSolutionId() {
  if (!m_sharedSolution) return -1;
  int set = solutionSets ? solutionSets->GetSetIndexForSolution(*m_sharedSolution) : -1;
  return set != -1 ? set : Helpers::IndexOf(solutions, m_sharedSolution);
}

void Draggables::OnSolved() {
  ObjectController::OnSolved();
  if (!snapObjectsOnSolved) return;
  for (DragObject* dragObj : std::vector(*dragObjects))
    if (dragObj && dragObj->InsideTarget()) dragObj->Snap();
}
