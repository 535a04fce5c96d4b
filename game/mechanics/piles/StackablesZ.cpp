#include "game/mechanics/piles/StackablesZ.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(StackablesZ)

static ObjectsOrder::Objects SequenceOf(const ObjectStack& stack) {
  ObjectsOrder::Objects sequence;
  for (DragObjectBase* obj : stack.StackObjects) sequence.push_back(obj ? &obj->object() : nullptr);
  return sequence;
}

void StackablesZ::Started() {
  Draggables::Started();
  for (SceneObject* solution : solutions)
    m_stackSolutionOrders.push_back(solution ? solution->Get<ObjectsOrder>() : nullptr);
  if (stackType == StackType::Tier) SetupTiers();
  for (Collider* target : allTargets) Stacks.emplace_back(target, ObjectStack::Objects(m_stackTiers.size()));
  m_baseOrders.resize(Stacks.size());
}

void StackablesZ::SetupTiers() {
  for (ObjectsOrder* order : m_stackSolutionOrders) {
    if (!order) continue;
    if (m_stackTiers.size() < order->objectsOrder.size()) m_stackTiers.resize(order->objectsOrder.size());
    for (int i = 0; i < order->Size(); ++i) {
      std::vector<Ref<SceneObject>>& tier = m_stackTiers[i].tierObjects;
      if (order->HasObjectAtIndex(i) && !Helpers::Contains(tier, order->objectsOrder[i]))
        tier.push_back(order->objectsOrder[i]);
    }
  }
}

int StackablesZ::GetObjectTierIndex(const DragObjectBase& obj) const {
  auto tier = std::find_if(m_stackTiers.begin(), m_stackTiers.end(),
                           [&](const StackTier& t) { return Helpers::Contains(t.tierObjects, &obj.object()); });
  return tier == m_stackTiers.end() ? -1 : static_cast<int>(tier - m_stackTiers.begin());
}

// ---- Which pile

TargetStack* StackablesZ::GetTargetStack(const Collider& target) {
  auto stack =
      std::find_if(Stacks.begin(), Stacks.end(), [&](const TargetStack& s) { return s.StackTarget == &target; });
  return stack == Stacks.end() ? nullptr : &*stack;
}

TargetStack* StackablesZ::GetObjectActiveStack(const DragObject& obj) {
  auto stack = std::find_if(Stacks.begin(), Stacks.end(), [&](const TargetStack& s) { return s.Contains(&obj); });
  return stack == Stacks.end() ? nullptr : &*stack;
}

bool StackablesZ::IsStackTarget(const Collider& target) const { return Helpers::Contains(allTargets, &target); }

static bool IsPartOf(const Collider& target, const DragObject& obj) { return target.object().IsIn(obj.object()); }

bool StackablesZ::ObjectIsStackBase(const DragObject& obj) const {
  return std::any_of(allTargets->begin(), allTargets->end(),
                     [&](Collider* target) { return target && IsPartOf(*target, obj); });
}

// ---- Who may join

bool StackablesZ::PermitTargetDetection(DragObject& obj, Collider& target, GameObjectSets*) {
  return !GetObjectActiveStack(obj) || (ObjectIsStackBase(obj) && !IsPartOf(target, obj));
}

bool StackablesZ::ObjectMatchesOpenStackSlot(const TargetStack& stack, const DragObject& obj) const {
  if (stackType == StackType::Freeform) return true;
  ObjectsOrder::Objects withIt = SequenceOf(stack);
  withIt.push_back(&obj.object());
  return std::any_of(m_stackSolutionOrders.begin(), m_stackSolutionOrders.end(), [&](ObjectsOrder* order) {
    if (!order) return false;
    if (stack.IsEmpty() && order->ObjectInOrder(obj.object(), 0)) return true;
    if (stack.Contains(&obj)) return false;
    if (stackType == StackType::Order) return order->OrderPartiallyMatches(withIt);
    const int place = order->ObjectForwardOrderIndex(obj.object());
    return place >= 0 && place < stack.Size() && !stack[place];
  });
}

void StackablesZ::OnTargetEntered(DragObject& obj, Collider& target) {
  const TargetStack* stack = GetTargetStack(target);
  if (!stack || !ObjectMatchesOpenStackSlot(*stack, obj)) return;
  const bool wantsOthers =
      std::any_of(obj.targets.begin(), obj.targets.end(), [this](Collider* own) { return own && IsStackTarget(*own); });
  if (wantsOthers && !Helpers::Contains(obj.targets, &target)) return;
  if (doPassiveDetection && obj.isPassive() && GetObjectActiveStack(obj)) return;
  Draggables::OnTargetEntered(obj, target);
  if (stackEvent == StackEvent::Hover) AddObjectToStack(obj, target);
}

void StackablesZ::OnTargetExited(DragObject& obj, Collider& target) {
  if (!IsStackTarget(target) || IsPartOf(target, obj)) return;
  if (doPassiveDetection && obj.isPassive() && GetObjectActiveStack(obj)) return;
  Draggables::OnTargetExited(obj, target);
  RemoveObjectFromStack(obj, target);
  if (stackEvent == StackEvent::Hover && obj.isBeingHeld) obj.PickupObject(false);
  if (doPassiveDetection && obj.isPassive()) CheckObjectsTargets();
}

// ---- Joining and leaving

void StackablesZ::AddObjectToStack(DragObject& obj, Collider& target) {
  TargetStack* stack = GetTargetStack(target);
  if (!stack || stack->Contains(&obj)) return;
  if (const TargetStack* former = GetObjectActiveStack(obj); former && former->StackTarget) {
    const bool isBehind = former->StackTarget->object().Position().z > target.object().Position().z;
    if (isBehind) RemoveObjectFromStack(obj, *former->StackTarget);
  }
  if (GetObjectActiveStack(obj)) return;

  const int place = stackType == StackType::Tier ? GetObjectTierIndex(obj) : -1;
  stack->Add(&obj, place, stackEvent == StackEvent::Drop || obj.isPassive());
  obj.MoveBelow(target.object());
  SortStack(*stack);
  if (&obj != stack->BaseObject()) obj.DestroyRigidbody();
  if (obj.snapOnTarget && !obj.snapped && obj.isPassive()) obj.Snap();
  ManageStack(*stack);
  DoStackObjectsLift(*stack);
}

void StackablesZ::RemoveObjectFromStack(DragObject& obj, Collider& target) {
  TargetStack* stack = GetTargetStack(target);
  if (!stack || !stack->Contains(&obj) || IsPartOf(target, obj)) return;
  if (GetObjectTierIndex(obj) >= 0) stack->Add(nullptr, stack->IndexOf(&obj));  // its place stays, and is free
  stack->Remove(&obj);
  obj.object().SetParent(obj.originParent);
  if (!obj.isBeingHeld) obj.ResetCollisionLayer();
  if (deactivateObjectsWithinStack) obj.SetInteractable(true);
  ManageStack(*stack);
  for (const Ref<DragObjectBase>& entry :
       ObjectStack::Objects(stack->StackObjects))  // they may belong there without it
    if (auto* other = entry.As<DragObject>(); other && !other->Placed()) TryPlaceObject(*other);
}

void StackablesZ::ManageStack(TargetStack& stack) {
  if (stack.IsEmpty()) return;
  const DragObjectBase* outermost = stackDirection == StackDirection::Above ? stack.TopObject() : stack.LowestObject();
  std::vector<bool> isTierTaken(m_stackTiers.size());
  for (const Ref<DragObjectBase>& entry : ObjectStack::Objects(stack.StackObjects)) {
    auto* obj = entry.As<DragObject>();
    if (!obj) continue;
    if (deactivateObjectsWithinStack && !obj->isBeingMoved())
      obj->SetInteractable(obj->allowReplacement && obj == outermost);
    SortStack(stack);
    if (const int tier = GetObjectTierIndex(*obj); tier >= 0) {
      if (isTierTaken[tier] && stack.StackTarget) RemoveObjectFromStack(*obj, *stack.StackTarget);
      isTierTaken[tier] = true;
    }
    TryPlaceObject(*obj);
    ActiveSolutions(*obj);
  }
}

// Behind the lowest, each pass raises that above all others. The next one begins again from its own order.
void StackablesZ::SortStack(TargetStack& stack) {
  const DragObjectBase* lowest = stack.LowestObject();
  if (!lowest || !lowest->renderer) return;
  if (stackDirection == StackDirection::Above) {
    stack.SetStackObjectsSort();
    if (showsLoose) BringLooseForward(stack);
    return;
  }
  const int& order = lowest->renderer->sortingOrder;
  BaseOrder& known = m_baseOrders[&stack - Stacks.data()];
  if (order == known.raised) Helpers::SetRendererSortOrder(*lowest->renderer, known.own);
  known.own = order;
  stack.SetStackObjectsSort(true);
  known.raised = order;
}

// What belongs there may lie behind something else, such as the frame of a picture. From the first that doesn't on, all
// lie before it, so that the player sees them whole.
void StackablesZ::BringLooseForward(const TargetStack& stack) {
  bool isLoose = false;
  for (DragObjectBase* obj : stack.StackObjects) {
    if (!obj || !obj->renderer) continue;
    isLoose = isLoose || !obj->Placed();
    if (isLoose) Helpers::SetRendererSortOrder(*obj->renderer, obj->renderer->sortingOrder, obj->initialSortingLayer);
  }
}

// ---- The hand

void StackablesZ::OnPickupObject(DragObject& obj) {
  EndLift(obj);
  if (TargetStack* active = GetObjectActiveStack(obj)) {
    for (const Ref<Collider>& target : std::vector(obj.activeTargets)) {
      if (!target || !IsStackTarget(*target) || IsPartOf(*target, obj)) continue;
      if (stackEvent == StackEvent::Drop) RemoveObjectFromStack(obj, *target);
      else obj.DisableTargetsDetection(false, false);  // it leaves once it moves off the target
    }
    if (stackEvent == StackEvent::Hover && stackType == StackType::Tier) SortStack(*active);
  }
  ManageSolutions();
}

void StackablesZ::OnDropObject(DragObject& obj) {
  if (TargetStack* active = GetObjectActiveStack(obj)) {
    if (active->StackTarget && obj.ActiveTarget() != active->StackTarget)
      RemoveObjectFromStack(obj, *active->StackTarget);
    else if (stackEvent == StackEvent::Hover) active->SetStackObjectPassive(&obj);
    ManageStack(*active);
  } else {
    for (const Ref<Collider>& target : std::vector(obj.activeTargets))
      if (target && IsStackTarget(*target)) AddObjectToStack(obj, *target);
  }
  ManageSolutions();
}

// ---- The pile swells a little when something joins it

void StackablesZ::DoStackObjectsLift(const TargetStack& stack) {
  if (liftScaleAmount == 1) return;
  for (DragObjectBase* obj : stack.StackObjects) {
    if (!obj) continue;
    EndLift(*obj);
    const Vec3 lifted = obj->object().LocalScale() * liftScaleAmount;
    m_lifts.push_back({obj, TheTweens.Scale(obj->object(), lifted, liftScaleSpeed, {.ease = Ease::Punch})});
  }
}

void StackablesZ::EndLift(const DragObjectBase& obj) {
  auto lift = std::find_if(m_lifts.begin(), m_lifts.end(), [&](const Lift& l) { return l.obj == &obj; });
  if (lift == m_lifts.end()) return;
  TheTweens.Cancel(lift->tween);
  m_lifts.erase(lift);
}

// ---- Placing

bool StackablesZ::TryPlaceObject(DragObject& obj) {
  if (!obj.CanPlace() || !obj.InsideTarget() || !ObjectHasRelevantActiveSolution(obj)) return false;
  bool isPlaced = false;
  for (const Ref<Collider>& target : std::vector(obj.activeTargets)) {
    TargetStack* stack = target ? GetTargetStack(*target) : nullptr;
    if (!stack || !stack->Contains(&obj)) continue;
    obj.SetPlaced(true);
    SortStack(*stack);
    isPlaced = true;
  }
  return isPlaced;
}

std::vector<SceneObject*> StackablesZ::GetObjectActiveSolutions(DragObject& obj) {
  std::vector<SceneObject*> found;
  for (Collider* target : obj.activeTargets) {
    const TargetStack* stack = target ? GetTargetStack(*target) : nullptr;
    if (!stack) continue;
    for (SceneObject* solution : GetActiveStackOrder(*stack))
      if (!Helpers::Contains(found, solution)) found.push_back(solution);
  }
  return found;
}

std::vector<SceneObject*> StackablesZ::GetActiveStackOrder(const TargetStack& stack) const {
  std::vector<SceneObject*> found;
  const ObjectsOrder::Objects sequence = SequenceOf(stack);
  for (SceneObject* solution : solutions) {
    if (!solution) continue;
    const auto* order = solution->Get<ObjectsOrder>();
    if (!order) LogInfo("Solution " + solution->name + " is missing an ObjectsOrder component, ignoring.");
    else if (order->OrderPartiallyMatches(sequence, stackType == StackType::Tier)) found.push_back(solution);
  }
  return found;
}
