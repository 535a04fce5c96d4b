#include "game/mechanics/piles/StackablesY.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(StackablesY)

using Objects = std::vector<DragObject*>;

static float HeightOf(const SceneObject& object) { return object.Position().y; }

void StackablesY::Started() {
  DraggablesBase::Started();
  if (dragBounds) {
    m_dragBoundsSize = dragBounds->Size();
    m_dragBoundsOffset = dragBounds->Offset();
  }
  std::erase(*dragObjects, nullptr);
  StableSort(*dragObjects, [](const Ref<DragObject>& a, const Ref<DragObject>& b) {
    return HeightOf(a->object()) < HeightOf(b->object());
  });
  for (DragObject* dragObj : dragObjects) dragObj->SetDragBounds(dragBounds);
  for (SceneObject* stack : targetGroups) {
    std::vector<SceneObject*> places = stack ? stack->Children() : std::vector<SceneObject*>();
    StableSort(places, [](SceneObject* a, SceneObject* b) { return HeightOf(*a) < HeightOf(*b); });
    for (int i = 0; i < static_cast<int>(places.size()); ++i) places[i]->SetSiblingIndex(i);
  }
}

// ---- The stacks

SceneObject* StackablesY::GetObjectStack(const DragObject& dragObj) const {
  for (SceneObject* stack : targetGroups)
    if (stack && Helpers::Contains(dragObj.activeSolutions, stack)) return stack;
  return nullptr;
}

Objects StackablesY::GetObjectsInStack(const SceneObject& stack) const {
  struct Member {
    DragObject* dragObj;
    float height;
  };
  std::vector<Member> members;
  for (DragObject* dragObj : dragObjects) {
    if (!dragObj || !Helpers::Contains(dragObj->activeSolutions, &stack)) continue;
    const Collider* place = dragObj->ActiveTarget();
    if (objectsRemainInStack) members.push_back({dragObj, HeightOf(dragObj->object())});
    else if (place) members.push_back({dragObj, HeightOf(place->object())});
  }
  StableSort(members, [](const Member& a, const Member& b) { return a.height < b.height; });
  Objects objects;
  for (const Member& member : members) objects.push_back(member.dragObj);
  return objects;
}

Objects StackablesY::GetObjectsAboveInStack(const DragObject& dragObj) const {
  const SceneObject* stack = GetObjectStack(dragObj);
  const Objects all = stack ? GetObjectsInStack(*stack) : Objects();
  auto own = std::find(all.begin(), all.end(), &dragObj);
  return own == all.end() ? Objects() : Objects(own + 1, all.end());
}

Objects StackablesY::GetObjectsBelowInStack(const DragObject& dragObj) const {
  const SceneObject* stack = GetObjectStack(dragObj);
  const Objects all = stack ? GetObjectsInStack(*stack) : Objects();
  auto own = std::find(all.begin(), all.end(), &dragObj);
  return own == all.end() ? Objects() : Objects(std::make_reverse_iterator(own), all.rend());
}

std::vector<Collider*> StackablesY::GetTopTargets() const {
  std::vector<Collider*> free;
  for (SceneObject* stack : targetGroups) {
    if (!stack) continue;
    const std::vector<Collider*> places = stack->AllInChildren<Collider>();
    const std::size_t taken = GetObjectsInStack(*stack).size();
    if (taken < places.size()) free.push_back(places[taken]);
  }
  return free;
}

bool StackablesY::TargetIsTopOfStack(const Collider& target) const {
  return Helpers::Contains(GetTopTargets(), &target);
}

// ---- Moving what lies in them

void StackablesY::OnPickupObject(DragObject& dragObj) {
  const SceneObject* stack = GetObjectStack(dragObj);
  if (objectsRemainInStack && stack && dragObj.renderer)  // the whole pile is drawn as high as what the hand holds
    for (DragObject* other : GetObjectsInStack(*stack))
      if (other->renderer) Helpers::DrawWith(*other->renderer, *dragObj.renderer);
  if (deactivateStackObjects) return;
  if (GetObjectsAboveInStack(dragObj).empty() && !Riders(dragObj).empty())
    return;  // it has only now come loose from its place
  for (DragObject* rider : GetObjectsAboveInStack(dragObj)) rider->CancelSnap();
  SetObjectsToMoveRelative(dragObj);
  if (stack && dragObj.lockAxis == DragAxis::X) LimitOverhang(dragObj);
}

Objects StackablesY::Riders(const DragObject& dragObj) const {
  Objects riders;
  for (DragObject* other : dragObjects)
    if (other && other->object().Parent() == &dragObj.object()) riders.push_back(other);
  return riders;
}

// They stay with it until something is picked up again.
void StackablesY::SetObjectsToMoveRelative(DragObject& dragObj) {
  ReleaseObjectsFromRelative();
  for (DragObject* rider : GetObjectsAboveInStack(dragObj)) rider->object().SetParent(&dragObj.object());
}

void StackablesY::ReleaseObjectsFromRelative() {
  for (DragObject* dragObj : dragObjects) {
    if (!dragObj) continue;
    SceneObject& object = dragObj->object();
    object.SetParent(stackContainer ? stackContainer : dragObj->originParent);
    object.SetLocalPosition(Vec3(object.LocalPosition().xy()));
  }
}

void StackablesY::LimitOverhang(const DragObject& dragObj) {
  if (!dragBounds) return;
  dragBounds->SetSize(m_dragBoundsSize);
  dragBounds->SetOffset(m_dragBoundsOffset);
  const Objects below = GetObjectsBelowInStack(dragObj);
  if (below.empty() || !below[0]->collider || !dragObj.collider || dragObj.dragBounds != dragBounds) return;
  const Bounds support = below[0]->collider->WorldBounds(), own = dragObj.collider->WorldBounds();
  const float reach = support.extents.x + own.extents.x * normalizedOverhang;
  const Rect room = dragBounds->WorldBounds().Flat();
  float from = std::max(support.centre.x - reach, room.min.x), to = std::min(support.centre.x + reach, room.max.x);
  for (const DragObject* rider : GetObjectsAboveInStack(dragObj)) {  // they stay in it, too
    if (!rider->collider) continue;
    const Bounds theirs = rider->collider->WorldBounds();
    from = std::max(from, room.min.x + own.Min().x - theirs.Min().x);
    to = std::min(to, room.max.x + own.Max().x - theirs.Max().x);
  }
  const SceneObject& area = dragBounds->object();
  const float left = area.ToLocal({from, 0, 0}).x, right = area.ToLocal({to, 0, 0}).x;
  dragBounds->SetSize({right - left, m_dragBoundsSize.y});
  dragBounds->SetOffset({(left + right) / 2, m_dragBoundsOffset.y});
}

void StackablesY::OnDropObject(DragObject& dragObj) {
  const bool looksForPlace = !objectsRemainInStack && dragObj.snapToEmptyOnDrop;
  if (looksForPlace && !dragObj.InsideTarget() && !dragObj.snapped) {
    if (Collider* place = ClosestStackPosition(dragObj)) {
      dragObj.Snap(place, false);
      OnTargetEntered(dragObj, *place);
    }
  }
  for (DragObject* rider : Riders(dragObj)) {  // it may have left its place or come to it
    rider->objectPos = rider->object().Position();
    UpdateActiveTargets(rider);
  }
  for (const Ref<DragObject>& each : std::vector(*dragObjects))  // lowest first, since they count on each other
    if (each) Place(*each);
}

// ---- Joining and leaving them

void StackablesY::OnTargetEntered(DragObject& dragObj, Collider& target) {
  if (!dragObj.snapToAllTargets && !Helpers::Contains(dragObj.targets, &target)) return;
  const bool joinsByHand = !objectsRemainInStack && dragObj.isBeingHeld;
  if (joinsByHand && (GetObjectStack(dragObj) || !TargetIsTopOfStack(target))) return;
  DraggablesBase::OnTargetEntered(dragObj, target);
  SceneObject* stack = GetTargetStack(target);
  const bool hasJoined = !objectsRemainInStack && stack && Helpers::Contains(dragObj.activeTargets, &target);
  if (hasJoined && !Helpers::Contains(dragObj.activeSolutions, stack)) dragObj.activeSolutions.push_back(stack);
  if (deactivateStackObjects) DeactivateStackObjects();
}

void StackablesY::OnTargetExited(DragObject& dragObj, Collider& target) {
  DraggablesBase::OnTargetExited(dragObj, target);
  if (!objectsRemainInStack) std::erase(dragObj.activeSolutions, GetTargetStack(target));
}

void StackablesY::DeactivateStackObjects() {
  for (SceneObject* stack : targetGroups) {
    const Objects pile = stack ? GetObjectsInStack(*stack) : Objects();
    for (DragObject* dragObj : pile) dragObj->SetInteractable(dragObj == pile.back());
  }
}

Collider* StackablesY::ClosestStackPosition(const DragObject& dragObj) const {
  const std::vector<Collider*> free = GetTopTargets();
  auto distance = [&](Collider* place) { return Length(place->object().Position() - dragObj.object().Position()); };
  auto closest =
      std::min_element(free.begin(), free.end(), [&](Collider* a, Collider* b) { return distance(a) < distance(b); });
  return closest == free.end() ? nullptr : *closest;
}

// ---- Placing

void StackablesY::CheckObjectsPlacement(DragObject& dragObj, bool) {
  Place(dragObj);
  Report(LevelObject::AreAllPlaced(dragObjects));
}

void StackablesY::Place(DragObject& dragObj) {
  dragObj.SetPlaced(false);
  const Objects below = GetObjectsBelowInStack(dragObj);
  const bool isSupported = LevelObject::AreAllPlaced(below);
  for (const Ref<Collider>& target : std::vector(dragObj.activeTargets)) {
    if (!isSupported || !target || !Helpers::Contains(dragObj.targets, target)) continue;
    const GameEventData data{.LevelObject = &dragObj, .Index = target->object().SiblingIndex()};
    dragObj.SetPlaced(true, &data);
  }
}
