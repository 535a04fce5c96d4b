// The rules of a Draggables controller about targets: who may enter which, which are taken, and where a dropped object
// flies to.
#include <algorithm>

#include "engine/core/Layers.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/objects/Draggables.h"

static Vec2 PlaceOf(const Collider& target) { return target.object().Position().xy(); }

void Draggables::OnTargetEntered(DragObject& dragObj, Collider& target) {
  if (MayEnter(dragObj, target)) DraggablesBase::OnTargetEntered(dragObj, target);
}

bool Draggables::MayEnter(DragObject& dragObj, Collider& target) {
  const bool minds = !dragObj.shareTargets && TargetIsOccupiable(target);
  return MayUse(dragObj, target) && !(minds && Helpers::Contains(GetOccupiedTargets(&dragObj), &target));
}

bool Draggables::MayUse(DragObject& dragObj, Collider& target) {
  if (Helpers::Contains(dragObj.excludedTargets, &target)) return false;
  if (!Helpers::Contains(dragObj.targets, &target)) {
    if (!dragObj.snapToAllTargets) return false;
    auto holdsIt = [&](Collider* own) {
      return own && own != &target && own->WorldBounds().Flat().Contains(PlaceOf(target));
    };
    if (ignoreNestedTargets && std::any_of(dragObj.targets.begin(), dragObj.targets.end(), holdsIt)) return false;
  }
  if (detectableTargetsArea && !detectableTargetsArea->Contains(PlaceOf(target))) return false;
  constexpr float sameAngle = 0.01f;
  if (dragObj.matchTargetOrientation &&
      std::abs(ShorterTurn(target.object().Rotation(), dragObj.objectRot)) > sameAngle)
    return false;
  if (dragObj.matchTargetsSimultaneously && !dragObj.AllTargetsMatched()) return false;
  if (dragObj.matchTargetsWithSiblings && HasSiblingObjectInTarget(dragObj) &&
      !HasSiblingInTargetGroup(dragObj, target))
    return false;
  bool minds = disallowPlacementIfOverlappingUnplacedObjects || dragObj.disallowDetectionIfObstructed;
  return !minds || !TargetIsObstructed(dragObj, target);
}

void Draggables::OnTargetExited(DragObject& exited, Collider& target) {
  Ref<DragObject> dragObj = &exited;
  DraggablesBase::OnTargetExited(exited, target);
  if (!dragObj) return;
  ActiveSolutions(*dragObj);
  if (!dragObj->allowReplacement) return;
  for (const TargetGroup& group : equivalentTargets)  // these are free now, too, for what already lies there
    if (Helpers::Contains(group.targets, &target))
      for (Collider* other : group.targets)
        if (other != &target) CheckObjectsTargets(dragObj, other, true);
}

// ---- Taken targets

std::vector<Collider*> Draggables::GetOccupiedTargets(const DragObject* dragObj) {
  std::vector<Collider*> occupied;
  for (DragObject* other : dragObjects) {
    if (!other || other == dragObj || !other->InsideTarget()) continue;
    if (dragObj && dragObj->snapToOccupied && other->snapped && !other->Placed()) continue;
    std::vector<Collider*> taken(other->activeTargets.begin(), other->activeTargets.end());
    std::erase_if(taken, [this](Collider* target) { return !target || !TargetIsOccupiable(*target); });
    for (const TargetGroup& group : equivalentTargets)
      if (Helpers::ListsIntersect(taken, group.targets))
        taken.insert(taken.end(), group.targets.begin(), group.targets.end());
    occupied.insert(occupied.end(), taken.begin(), taken.end());
  }
  return occupied;
}

std::vector<DragObject*> Draggables::GetObjectsInTarget(const Collider& target) const {
  std::vector<DragObject*> found;
  for (DragObject* dragObj : dragObjects)
    if (dragObj && Helpers::Contains(dragObj->activeTargets, &target)) found.push_back(dragObj);
  return found;
}

// ---- What stands in the way

std::vector<Collider*> Draggables::GetTargetObstacles(DragObject& dragObj, Collider& target) {
  if (!dragObj.rigidbody) return dragObj.GetObjectOverlaps();
  Vec2 way = PlaceOf(target) - dragObj.object().Position().xy();
  std::vector<Collider*> hit;
  if (!dragObj.collider) return hit;
  for (const RayHit& obstacle :
       Physics::Get().Sweep(*dragObj.collider, Unit(way), Length(way), LayerMask::Of({"Object", "NoCollideObject"})))
    hit.push_back(obstacle.collider);
  return hit;
}

bool Draggables::TargetIsObstructed(DragObject& dragObj, Collider& target) {
  float tolerated = std::max(disallowOverlapThreshhold, dragObj.disallowOverlapThreshhold);
  for (Collider* obstacle : GetTargetObstacles(dragObj, target)) {
    const LevelObject* owner = obstacle->object().GetInParents<LevelObject>();
    bool counts =
        owner && !owner->Placed() && !owner->object().IsIn(dragObj.object()) && !target.object().IsIn(owner->object());
    if (!counts) continue;
    if (tolerated == 0 || Physics::Separation(target, *obstacle) < -tolerated ||
        (dragObj.collider && Physics::Separation(*dragObj.collider, *obstacle) < -tolerated))
      return true;
  }
  return false;
}

// ---- Only beside what is taken

void Draggables::OnPickupObject(DragObject& dragObj) {
  ManageTargets(&dragObj);
  ManageSolutions();
  if (checkAllTargetsOnDrop) CheckObjectsTargets(&dragObj);  // what it lay on may be where it belongs
}

void Draggables::ManageTargets(DragObject* dragObj) {
  if (!adjacentPlacement) return;
  const std::vector<Collider*> taken = GetOccupiedTargets(dragObj);
  for (SceneObject* group : targetGroups) {
    std::vector<Collider*> row = group ? group->AllInChildren<Collider>(Inactive::Included) : std::vector<Collider*>();
    std::erase_if(row, [](Collider* target) { return target->object().tag != "Target"; });
    if (row.empty()) continue;
    StableSort(row, [](Collider* a, Collider* b) { return a->WorldBounds().centre.x < b->WorldBounds().centre.x; });

    const std::size_t count = row.size();
    auto isTaken = [&](std::size_t i) { return i < count && Helpers::Contains(taken, row[i]); };
    for (std::size_t i = 0; i < count; ++i) {
      bool begins = taken.empty() && anchorTargets.empty() && i == count / 2;
      row[i]->SetEnabled(begins || Helpers::Contains(anchorTargets, row[i]) || isTaken(i) || isTaken(i + 1) ||
                         (i > 0 && isTaken(i - 1)));
    }
  }
}

// ---- Where it flies to

void Draggables::OnDropObject(DragObject& dragObj) {
  if (m_taken != &dragObj) {
    if (!dragObj.InsideTarget()) UpdateActiveTargets(&dragObj);  // it was moved there by others
  } else {
    if (swapOnDrop) ChangePlaces(dragObj);
    m_taken = nullptr;
  }
  if (!dragObj.snapToEmptyOnDrop || (dragObj.snapped && dragObj.InsideTarget())) return;
  Collider* under = dragObj.ActiveTarget();  // its place may lie further away than that of a neighbour
  if (Collider* target = under ? under : NearestEmptyTarget(dragObj)) dragObj.Snap(PlaceOf(*target), false);
}

Collider* Draggables::NearestEmptyTarget(DragObject& dragObj) {
  std::vector<Collider*> taken = GetOccupiedTargets(&dragObj), candidates(allTargets.begin(), allTargets.end());
  std::erase(candidates, nullptr);
  auto distance = [&](Collider* target) { return Length(PlaceOf(*target) - dragObj.object().Position().xy()); };
  StableSort(candidates, [&](Collider* a, Collider* b) { return distance(a) < distance(b); });
  if (candidates.empty() || distance(candidates[0]) > dragObj.maxSnapDist) return nullptr;
  auto isAwaited = [&](const Collider& target) {  // something is on its way there
    return std::any_of(dragObjects.begin(), dragObjects.end(), [&](const DragObject* other) {
      return other && other != &dragObj && !other->shareTargets && other->IsSnapping() &&
             target.Contains(other->objectPos.xy());
    });
  };
  for (Collider* target : candidates) {
    std::vector<DragObject*> holders = GetObjectsInTarget(*target);
    bool isShared = !holders.empty() && std::all_of(holders.begin(), holders.end(),
                                                    [](DragObject* holder) { return holder->shareTargets; });
    if (target->IsRunning() && (isShared || (!Helpers::Contains(taken, target) && !isAwaited(*target)))) return target;
  }
  return nullptr;
}

// ---- Changing places

void Draggables::ObjectTaken(DragObject& dragObj) {
  if (m_taken != &dragObj) m_taken = &dragObj, m_takenFrom = dragObj.ActiveTarget();  // not anew within one grab
  MarkMisfits();
}

std::vector<Ref<Collider>> Draggables::PlaceAround(Collider& target) const {
  std::vector<Ref<Collider>> place{&target};
  for (const TargetGroup& group : equivalentTargets)
    if (Helpers::Contains(group.targets, &target))
      place.insert(place.end(), group.targets.begin(), group.targets.end());
  return place;
}

Collider* Draggables::TakenPlaceUnder(const DragObject& dragObj) {
  const Vec2 at = dragObj.objectPos.xy();
  const std::vector<Collider*> taken = GetOccupiedTargets(&dragObj);
  std::vector<Collider*> under = GetTargetsInArea(dragObj.targetDetectionArea);
  if (!dragObj.targetDetectionArea)
    for (Collider* target : allTargets)
      if (target && target->Contains(at)) under.push_back(target);
  std::erase_if(under, [&](Collider* target) {
    return !target->IsRunning() || target->object().IsIn(dragObj.object()) || !Helpers::Contains(taken, target);
  });
  Collider* nearest = Nearest(under, at);
  if (!nearest) return nullptr;
  for (Collider* target : PlaceAround(*nearest))  // which may be one for it, and another for what stands there
    if (Helpers::Contains(under, target) && Helpers::Contains(dragObj.targets, target)) return target;
  return nearest;
}

// Back to where the hand took something from: into its place, or loosely to where it lay.
void Draggables::SendWhereTaken(DragObject& dragObj, Vec3 itLay) {
  for (Collider* target : m_takenFrom ? PlaceAround(*m_takenFrom) : std::vector<Ref<Collider>>())
    if (target && target->object().IsActive()) OnTargetEntered(dragObj, *target);
  const bool snapsThere = dragObj.snapEvent != DragObject::SnapType::None &&  // else it is only said to lie there
                          (dragObj.Placed() || (dragObj.InsideTarget() && dragObj.SnapsWhenLetGo()));
  if (!snapsThere) dragObj.SlideInFrontTo(itLay);
}

void Draggables::ClearPlace(const DragObject& dragObj, const Collider& place) {
  for (DragObject* other : std::vector(dragObjects.begin(), dragObjects.end())) {
    if (!other || other == &dragObj || !other->Interactable() || other->InsideTarget() || !other->IsAtRest()) continue;
    const bool isInTheWay = other->collider && !other->rigidbody && other->collider->Contains(PlaceOf(place));
    if (isInTheWay && !other->collider->Contains(dragObj.initialObjectPos.xy()))
      other->SlideInFrontTo(dragObj.initialObjectPos);
  }
}

void Draggables::ChangePlaces(DragObject& dragObj) {
  if (dragObj.shareTargets) return;
  if (const Collider* place = dragObj.ActiveTarget()) return ClearPlace(dragObj, *place);
  Collider* under = TakenPlaceUnder(dragObj);
  if (!under) return;
  const std::vector<Ref<Collider>> place = PlaceAround(*under);
  std::vector<DragObject*> holders;
  for (DragObject* holder : dragObjects)
    if (holder && Helpers::ListsIntersect(holder->activeTargets, place)) holders.push_back(holder);
  if (holders.empty() || holders[0]->shareTargets) return;
  const bool fits = MayUse(dragObj, *under);
  if (!fits && (dragObj.dropType != DragObject::DropType::None || dragObj.rigidbody)) return;  // it falls past

  DragObject& other = *holders[0];
  if (!fits || holders.size() > 1 || !other.TakesInput() || other.isBeingHeld)
    return SendWhereTaken(dragObj, dragObj.initialObjectPos);
  other.FlushTargets();
  other.CancelSnap();  // it may still be on its way there
  UpdateActiveTargets(&dragObj);
  SendWhereTaken(other, dragObj.initialObjectPos);
  if (!other.InsideTarget()) return;
  other.Snap();  // at once, or a look at where all things are finds it where it lay
  other.DropObject(false);
}

void Draggables::ObjectSnapped(DragObject& snapped) {
  Ref<DragObject> dragObj = &snapped;
  if (!snapped.isBeingHeld) snapped.objectPos = snapped.object().Position();  // the last physics step saw it on its way
  if (!doPassiveDetection && snapped.snapEvent == DragObject::SnapType::Hover && !snapped.snapped) {
    UpdateActiveTargets(dragObj);
    if (dragObj && dragObj->InsideTarget()) dragObj->snapped = true;
  } else if (snapped.snapToEmptyOnDrop && !snapped.InsideTarget() && !snapped.isBeingHeld) {
    UpdateActiveTargets(dragObj);
    if (!dragObj || dragObj->InsideTarget()) return;
    const Collider* next = NearestEmptyTarget(snapped);  // another one was there first
    if (next && PlaceOf(*next) != snapped.object().Position().xy()) snapped.Snap(PlaceOf(*next), false);
  }
}

void Draggables::LevelConditionMet(LevelInterface&) {
  for (DragObject* dragObj : std::vector(*dragObjects)) {
    if (!dragObj || !dragObj->snapOnCompletion) continue;
    dragObj->snapOnTarget = true;
    Collider* target = dragObj->ActiveTarget();
    if (!target) target = NearestEmptyTarget(*dragObj);
    if (!target && !dragObj->targets->empty()) target = dragObj->targets[0];
    dragObj->Snap(target, true);
  }
}
