/*
 * Keeps the list of targets that a drag object is over, and decides which of them counts.
 * ObjectEnteredTarget adds one and may snap to it; ObjectExitedTarget removes those it has left,
 * and may then loosen, drop or nest the object anew. Both finish by raising an event.
 * SortActiveTargets reorders the list in place, so ActiveTarget(), though it reads like a getter,
 * also moves entries and removes empty ones.
 */
#include "game/objects/DragObject.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/GameObjectSets.h"
#include "game/objects/ITargetDelegate.h"

REGISTER_COMPONENT(DragObject)

void DragObject::Enabled() {
  DragObjectBase::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectPlaced>(this, &DragObject::ObjectPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(dependencies, this, &DragObject::DependencyPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectUnplaced>(dependencies, this, &DragObject::DependencyUnplaced);
  if (targetDelegate)
    GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this, &DragObject::CheckTargetStateOnIndexChange);
  // Overwrites the setting, so that later code need only test snapEvent. Turning snapOnTarget on
  // afterwards does not bring the old value back.
  if (!snapOnTarget) snapEvent = SnapType::None;
}

void DragObject::Started() {
  DragObjectBase::Started();
  // activeTargets can be filled in the settings, so an object that begins on a target goes through
  // a drop at once.
  if (ActiveTarget()) DropObject(false);
}

bool DragObject::DoCancelDrop() const {
  return snapEvent == SnapType::Placed || cancelDropOnPlaced || cancelDropInTarget;
}

bool DragObject::CanPlace() const { return !dependenciesPlacedFirst || AreDependenciesPlaced(); }

// ---- The targets that it is over

bool DragObject::IsOwnPart(const Collider& target) const { return target.object().IsIn(object()); }

Collider* DragObject::SortActiveTargets() {
  // Empty entries must go first, since the comparison dereferences both sides.
  std::erase(activeTargets, nullptr);
  // The tests run from strongest to weakest: its own `targets` before others, foreign colliders
  // before parts of itself, those it is nested in before the rest, and only then the nearest. A
  // listed target 3 units away thus beats an unlisted one at 1.
  auto comesFirst = [this](const Ref<Collider>& a, const Ref<Collider>& b) {
    bool allowsA = Helpers::Contains(targets, a), allowsB = Helpers::Contains(targets, b);
    if (allowsA != allowsB) return allowsA;
    if (IsOwnPart(*a) != IsOwnPart(*b)) return IsOwnPart(*b);
    bool liesInA = object().IsIn(a->object()), liesInB = object().IsIn(b->object());
    if (liesInA != liesInB) return liesInA;
    auto distance = [this](const Collider& target) { return Length(target.object().Position() - object().Position()); };
    return distance(*a) < distance(*b);
  };
  // A stable sort leaves equals in their order, so the choice does not flip between calls.
  if (activeTargets.size() > 1) StableSort(activeTargets, comesFirst);
  return activeTargets.empty() ? nullptr : activeTargets.front();
}

// An empty list counts as matched; a target that no longer exists does not.
bool DragObject::AllTargetsMatched() const {
  return std::all_of(targets.begin(), targets.end(),
                     [this](Collider* target) { return target && target->Contains(objectPos.xy()); });
}

// What has to lie in the detection area is the target's own position, and the one nearest to
// objectPos wins. Without an area the answer is none.
Collider* DragObject::ClosestActiveTargetInArea() const {
  Collider* closest = nullptr;
  float least = 0;
  for (Collider* target : activeTargets) {
    Vec2 place = target ? target->object().Position().xy() : Vec2();
    if (!target || !targetDetectionArea || !targetDetectionArea->Contains(place)) continue;
    float distance = Length(place - objectPos.xy());
    if (!closest || distance < least) closest = target, least = distance;
  }
  return closest;
}

void DragObject::SetTargets(SharedList<Ref<Collider>> newTargets) {
  // The active targets and the placed state belong to the old list, so they are cleared before it
  // is replaced.
  FlushTargets();
  targets = newTargets;
}

void DragObject::FlushTargets() {
  activeTargets.clear();
  activeSolutions.clear();
  SetPlaced(false);
}

void DragObject::DisableTargetsDetection(bool disableDetection, bool flushTargets) {
  disableTargetDetection = disableDetection;
  if (flushTargets) FlushTargets();
}

void DragObject::AddActiveTarget(Collider& target) {
  // Once placed with culling on, it takes no further target as long as it has one.
  bool hasItsOwn = cullActiveTargetsOnPlaced && Placed() && ActiveTarget();
  if (!hasItsOwn && !Helpers::Contains(activeTargets, &target)) activeTargets.push_back(&target);
}

void DragObject::RemoveActiveTarget(Collider& target) { std::erase(activeTargets, &target); }

void DragObject::CullActiveTargetsOnPlaced() {
  const Collider* best = ActiveTarget();
  // ActiveTarget() has just removed the empty entries, so *target can be read here. Parts of the
  // object itself stay beside the best target.
  std::erase_if(activeTargets, [&](Collider* target) { return target != best && !IsOwnPart(*target); });
}

// ---- Entering and leaving them

void DragObject::ObjectEnteredTarget(Collider& target) {
  // A refusal ends it here: the target is not listed, nothing snaps and no event is raised.
  if (targetDelegate && !targetDelegate->PermitTargetDetection(*this, target, detectableTargetsByIndex)) return;
  EnterTarget(target);
  // With SnapType::Drop, a passive object may snap on entry too: when it falls in by physics, or
  // in any case with snapToAllTargets.
  bool snapsByItself =
      isPassive() && snapEvent == SnapType::Drop && ((dropType == DropType::Physics && isDropping) || snapToAllTargets);
  if (InsideTarget() && !snapped && (snapEvent == SnapType::Hover || snapsByItself)) {
    isDropping = false;
    Snap();
  }
  GameEventManager::AddGameEvent<GameEvent_ObjectDidEnterTarget>({.LevelObject = this, .Target = &target});
}

void DragObject::EnterTarget(Collider& target) {
  AddActiveTarget(target);
  if (nestInsideTarget) DoNestInsideTarget(&target);
  if (!isPassive()) return;
  if (noCollideInTarget) SetCollisionLayer("NoCollideObject");
  if (constrainAllInTarget) FreezeRigidbody(true, false);
  if (cancelDropInTarget) CancelDrop();
}

void DragObject::ObjectExitedTarget(Collider* target) {
  LeaveTarget();
  // A null target takes the first test, because LeaveTarget has cleared the empty entries from the
  // list; *target is then not read.
  if (isBeingHeld && snapped && (!Helpers::Contains(activeTargets, target) || IsOwnPart(*target))) {
    PickupObject(false);
    snapped = false;
    if (!snapSilently && objectSFX) objectSFX->SnapSound(false);
    // If it is still over another target, it goes straight on to that one.
    if (InsideTarget() && snapEvent == SnapType::Hover) Snap();
  }
  GameEventManager::AddGameEvent<GameEvent_ObjectDidLeaveTarget>({.LevelObject = this, .Target = target});
}

void DragObject::LeaveTarget() {
  std::erase(activeTargets, nullptr);
  // Goes through a copy, because RemoveActiveTarget erases from the list itself.
  for (Collider* target : std::vector(activeTargets)) {
    if (IsOwnPart(*target)) continue;
    // By position, it may stay over several targets at once; by area, only the closest one is
    // kept.
    bool isOver = targetDetectionType == TargetDetectionType::Position ? target->Contains(objectPos.xy())
                                                                       : target == ClosestActiveTargetInArea();
    if (!isOver) RemoveActiveTarget(*target);
  }
  // One that needs all its targets at once does not drop while they still match.
  if (dropOnPassiveLeaveTarget && !isBeingHeld && (!matchTargetsSimultaneously || !AllTargetsMatched())) {
    // Restored first, so that the drop uses the type it began with.
    dropType = initialDropType;
    DropObject(true);
  }
  if (!nestInsideTarget) return;
  Collider* next = ActiveTarget();  // which it may have entered a moment before
  // An empty nestableTargets permits all. A part of the object itself is ruled out, as the object
  // can't become a child of its own child.
  const bool nests = next && !IsOwnPart(*next) && (nestableTargets.empty() || Helpers::Contains(nestableTargets, next));
  DoNestInsideTarget(nests ? next : nullptr);
}
