#include "game/objects/DraggablesBase.h"

#include "engine/core/Waits.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/ITargetDelegate.h"
#include "game/objects/ObjectSets.h"
#include "game/objects/ObstructableTarget.h"

REGISTER_COMPONENT(DraggablesBase)

void DraggablesBase::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &DraggablesBase::CheckInitialObjectsTargets);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(dragObjects, this, &DraggablesBase::OnPickupObject);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(dragObjects, this, &DraggablesBase::ObjectIsMoving);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(dragObjects, this, &DraggablesBase::ObjectDropped);
  GameEventManager::ListenWhileEnabled<GameEvent_TargetIsFree>(this, &DraggablesBase::TargetIsFree);
}

void DraggablesBase::Started() {
  SetObjects(*dragObjects);
  RegisterObjectController();
  SetTargets();
}

// ---- Targets

void DraggablesBase::SetTargets() {
  std::vector<Ref<Collider>> found;
  for (SceneObject* group : targetGroups)
    for (Collider* target : group ? group->AllInChildren<Collider>(Inactive::Included) : std::vector<Collider*>())
      if (!target->object().Get<ClickTrigger>() && !Helpers::Contains(found, target)) found.push_back(target);
  allTargets = found;
}

std::vector<Collider*> DraggablesBase::GetTargetsInGroup(const SceneObject& targetGroup) const {
  std::vector<Collider*> targets = targetGroup.AllInChildren<Collider>(Inactive::Included);
  if (!allTargets->empty()) std::erase_if(targets, [&](Collider* t) { return !Helpers::Contains(allTargets, t); });
  return targets;
}

SceneObject* DraggablesBase::GetTargetGroupForTarget(const Collider& target) const {
  for (SceneObject* group : targetGroups)
    if (group && target.object().IsIn(*group)) return group;
  return nullptr;
}

std::vector<Collider*> DraggablesBase::GetSiblingTargets(const Collider& target) const {
  SceneObject* group = GetTargetGroupForTarget(target);
  if (!group) return {};
  std::vector<Collider*> siblings = GetTargetsInGroup(*group);
  std::erase(siblings, &target);
  return siblings;
}

std::vector<Collider*> DraggablesBase::GetTargetsInArea(const Collider* targetArea) const {
  std::vector<Collider*> found;
  for (Collider* target : allTargets)
    if (targetArea && target && targetArea->Contains(target->object().Position().xy())) found.push_back(target);
  return found;
}

std::vector<ObjectController::Place> DraggablesBase::PlacesFor(DragObjectBase& held) {
  auto* dragObj = dynamic_cast<DragObject*>(&held);
  if (!dragObj || !Helpers::Contains(dragObjects, dragObj)) return {};
  auto isTaken = [&](Vec2 at) {  // by whichever of the targets that lie there
    return std::ranges::any_of(dragObjects, [&](const DragObject* other) {
      return other && other != dragObj && !other->shareTargets &&
             std::ranges::any_of(other->activeTargets, [&](const Collider* target) {
               return target && target->object().Position().xy() == at;
             });
    });
  };
  std::vector<Place> places;
  for (Collider* target : allTargets) {
    if (!target || !target->IsRunning() || target->object().IsIn(held.object())) continue;
    const Vec3 at = target->object().Position();
    places.push_back({dragObj->PlaceOn(at).xy(), !isTaken(at.xy())});
  }
  return places;
}

// ---- Objects

std::vector<DragObject*> DraggablesBase::ObjectsInTargetGroup(const SceneObject& targetGroup) const {
  std::vector<DragObject*> found;
  for (DragObject* dragObj : dragObjects)
    for (Collider* target : dragObj ? dragObj->activeTargets : std::vector<Ref<Collider>>())
      if (target && target->object().IsIn(targetGroup)) found.push_back(dragObj);
  return found;
}

std::vector<DragObject*> DraggablesBase::GetSiblingObjects(const DragObject& dragObj, bool inTargetOnly) const {
  std::vector<DragObject*> siblings;
  auto add = [&](DragObject* sibling) {
    bool counts = sibling && sibling != &dragObj && (!inTargetOnly || sibling->InsideTarget());
    if (counts && !Helpers::Contains(siblings, sibling)) siblings.push_back(sibling);
  };
  if (objectSets) {
    for (const ObjectSets::ObjectSet* set : objectSets->GetSetsForObject(dragObj))
      for (LevelObject* member : set->objects) add(dynamic_cast<DragObject*>(member));
  } else if (const SceneObject* parent = dragObj.object().Parent()) {
    for (const SceneObject* child : parent->Children()) add(child->Get<DragObject>());
  }
  return siblings;
}

bool DraggablesBase::HasSiblingObjectInTarget(const DragObject& dragObj) const {
  return !GetSiblingObjects(dragObj, true).empty();
}

bool DraggablesBase::HasSiblingInTargetGroup(const DragObject& dragObj, const Collider& target) const {
  SceneObject* group = GetTargetGroupForTarget(target);
  if (!group) return false;
  std::vector<Collider*> targets = GetTargetsInGroup(*group);
  for (DragObject* sibling : GetSiblingObjects(dragObj, true))
    if (Helpers::ListsIntersect(targets, sibling->activeTargets)) return true;
  return false;
}

// ---- Finding out which targets an object is over

void DraggablesBase::CheckObjectsTargets(DragObject* excludeObjFromCheck, Collider* targetToCheck, bool excludeHeld,
                                         bool flushTargets) {
  for (DragObject* dragObj : std::vector(*dragObjects)) {
    if (!dragObj || dragObj == excludeObjFromCheck || (excludeHeld && dragObj->isBeingHeld)) continue;
    if (flushTargets) dragObj->FlushTargets();
    UpdateActiveTargets(dragObj, targetToCheck);
  }
}

// What has the highest picture comes first; what has none, last.
static void SortByPicture(std::vector<Ref<Collider>>& targets) {
  auto orderOf = [](const Ref<Collider>& target) {
    const SpriteRenderer* picture = target ? target->object().Get<SpriteRenderer>() : nullptr;
    return picture ? picture->sortingOrder : std::numeric_limits<int>::min();
  };
  StableSort(targets, [&](const Ref<Collider>& a, const Ref<Collider>& b) { return orderOf(a) > orderOf(b); });
}

Collider* DraggablesBase::Nearest(const std::vector<Collider*>& targets, Vec2 to) {
  auto distance = [&](Collider* target) { return Length(target->object().Position().xy() - to); };
  auto nearest = std::min_element(targets.begin(), targets.end(),
                                  [&](Collider* a, Collider* b) { return distance(a) < distance(b); });
  return nearest == targets.end() ? nullptr : *nearest;
}

Routine DraggablesBase::UpdateActiveTargets(Ref<DragObject> dragObj, Ref<Collider> targetToCheck) {
  if (!dragObj || dragObj->disableTargetDetection || dragObj->IsSliding() || !dragObj->object().IsActive()) co_return;
  while (m_updatingActiveTargets) co_await NextFrame();
  if (!dragObj) co_return;
  struct Update {  // whatever happens in it, it ends
    bool& isRunning;
    explicit Update(bool& flag) : isRunning(flag) { isRunning = true; }
    ~Update() { isRunning = false; }
  } update(m_updatingActiveTargets);

  std::vector<Ref<Collider>> candidates = *allTargets;
  if (targetToCheck) std::erase_if(candidates, [&](const Ref<Collider>& target) { return target != targetToCheck; });
  SortByPicture(candidates);
  Collider* nearestInArea = Nearest(GetTargetsInArea(dragObj->targetDetectionArea), dragObj->objectPos.xy());
  for (const Ref<Collider>& target : candidates) {
    if (!dragObj) co_return;
    if (!target || Helpers::Contains(dragObj->excludedTargets, target)) continue;
    bool wasOver = Helpers::Contains(dragObj->activeTargets, target), isThere = target->object().IsActive();
    if (!isThere && !(wasOver && dragObj->isBeingHeld)) continue;  // the hand takes a thing away from where it lay
    bool isOver = isThere && (dragObj->targetDetectionType == DragObject::TargetDetectionType::Position
                                  ? target->Contains(dragObj->objectPos.xy())
                                  : target == nearestInArea);
    if (isOver && !wasOver) OnTargetEntered(*dragObj, *target);
    else if (wasOver && !isOver) OnTargetExited(*dragObj, *target);
  }
  // What it hovers on may have vanished: it is back in the hand.
  if (dragObj && dragObj->isBeingHeld && Helpers::Contains(dragObj->activeTargets, nullptr))
    dragObj->ObjectExitedTarget(nullptr);
}

static bool IsObstructed(const Collider& target) {
  const ObstructableTarget* obstructable = target.object().Get<ObstructableTarget>();
  return obstructable && obstructable->Obstructed;
}

void DraggablesBase::OnTargetEntered(DragObject& dragObj, Collider& target) {
  if (targetDelegate && !targetDelegate->PermitTargetDetection(dragObj, target)) return;
  if (IsObstructed(target)) return;
  Ref<Collider> entered = &target;
  dragObj.ObjectEnteredTarget(target);
  if (entered) OnTargetEventOccurred(dragObj, target, true);
}

void DraggablesBase::OnTargetExited(DragObject& dragObj, Collider& target) {
  if (IsObstructed(target)) return;
  Ref<Collider> exited = &target;
  dragObj.ObjectExitedTarget(&target);
  if (exited) OnTargetEventOccurred(dragObj, target, false);
  if (exited && dragObj.allowReplacement) CheckObjectsTargets(&dragObj, &target, true);
}

void DraggablesBase::OnTargetEventOccurred(DragObject& dragObj, Collider&, bool) {
  if (!dragObj.isBeingHeld) CheckObjectsPlacement(dragObj, false);
}

// ---- What its objects do

void DraggablesBase::ObjectIsMoving(DragObject& dragObj) {
  if (dragObj.isPassive() && !doPassiveDetection) return;
  OnMoveObject(dragObj);
  UpdateActiveTargets(&dragObj);
}

void DraggablesBase::ObjectDropped(DragObject& dragObj) {
  OnDropObject(dragObj);
  if (checkAllTargetsOnDrop) CheckObjectsTargets();
  CheckObjectsPlacement(dragObj, false);
}

// What lies in it may be where it belongs.
void DraggablesBase::TargetIsFree(GameEventData& data) {
  if (Helpers::Contains(allTargets, data.Target)) CheckObjectsTargets(nullptr, data.Target);
}
