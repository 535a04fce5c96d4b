#pragma once
#include "game/mechanics/piles/ObjectStack.h"
#include "game/objects/Draggables.h"
#include "game/objects/ITargetDelegate.h"

class ObjectsOrder;

// The puzzle of laying things on each other, seen from above: sheets in a frame, plates in a sink. Every target carries
// a pile. Each solution bears an ObjectsOrder, lowest first, and the piles tell which of them are still possible.
//
// As the things' targetDelegate it keeps what lies on a pile from other targets.
class StackablesZ : public Draggables, public ITargetDelegate {
 public:
  INNER_ENUM(StackDirection, Above, Behind)     // each newcomer lies in front, or else behind the lowest
  INNER_ENUM(StackType, Order, Tier, Freeform)  // who may join: the next of a solution; whose own place is free; all
  INNER_ENUM(StackEvent, Hover, Drop)           // when: over the target, or let go there
  struct StackTier {                            // what may lie at one place of a pile
    std::vector<Ref<SceneObject>> tierObjects;
  };

  StackDirection stackDirection = StackDirection::Above;
  float liftScaleAmount = 1;  // how much the pile swells for a moment when something joins it; 1: not at all
  float liftScaleSpeed = 1;   // seconds
  StackType stackType = StackType::Order;
  StackEvent stackEvent = StackEvent::Hover;
  bool showsLoose = false;                   // what isn't placed in a pile lies before all that hides it
  bool deactivateObjectsWithinStack = true;  // only the outermost can be taken, if it allows replacement

  SETTINGS(Draggables, stackDirection, liftScaleAmount, liftScaleSpeed, stackType, stackEvent, showsLoose,
           deactivateObjectsWithinStack)

  const std::vector<Ref<ObjectsOrder>>& StackOrders() const { return m_stackSolutionOrders; }  // as the solutions
  const std::vector<TargetStack>& Piles() const { return Stacks; }                             // one for each target

  bool PermitTargetDetection(DragObject& obj, Collider& target, GameObjectSets* targetGroups = nullptr) override;
  bool TargetIsOccupiable(const Collider& target) override { return !IsStackTarget(target); }
  void OnTargetEntered(DragObject& obj, Collider& target) override;
  void OnTargetExited(DragObject& obj, Collider& target) override;
  void OnPickupObject(DragObject& obj) override;
  void OnDropObject(DragObject& obj) override;
  bool TryPlaceObject(DragObject& obj) override;
  std::vector<SceneObject*> GetObjectActiveSolutions(DragObject& obj) override;

 protected:
  void Started() override;

 private:
  struct Lift {  // of one that swells
    Ref<DragObjectBase> obj;
    TweenId tween;
  };
  struct BaseOrder {  // of the lowest of a pile that grows behind it
    int own = 0, raised = 0;
  };

  void SetupTiers();
  int GetObjectTierIndex(const DragObjectBase& obj) const;   // -1: none
  TargetStack* GetTargetStack(const Collider& target);       // or null
  TargetStack* GetObjectActiveStack(const DragObject& obj);  // or null
  bool IsStackTarget(const Collider& target) const;
  bool ObjectIsStackBase(const DragObject& obj) const;  // it carries a stack target itself
  bool ObjectMatchesOpenStackSlot(const TargetStack& stack, const DragObject& obj) const;

  void AddObjectToStack(DragObject& obj, Collider& target);
  void RemoveObjectFromStack(DragObject& obj, Collider& target);
  void ManageStack(TargetStack& stack);
  void SortStack(TargetStack& stack);
  static void BringLooseForward(const TargetStack& stack);
  void DoStackObjectsLift(const TargetStack& stack);
  void EndLift(const DragObjectBase& obj);
  std::vector<SceneObject*> GetActiveStackOrder(const TargetStack& stack) const;  // the solutions that it still fits

  std::vector<TargetStack> Stacks;      // one for each target
  std::vector<BaseOrder> m_baseOrders;  // of each
  std::vector<Ref<ObjectsOrder>> m_stackSolutionOrders;
  std::vector<StackTier> m_stackTiers;  // lowest first
  std::vector<Lift> m_lifts;
};
