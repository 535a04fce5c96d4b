#pragma once
#include "game/objects/DraggablesBase.h"

class BoxCollider;

// The puzzle of piles that grow upwards. A stack is one of the target groups: a column of places. An object is right on
// one of its own places while all below it in the stack are right.
//
// As a rule the piles are given: what lies above an object rides along with it. Each object's activeSolutions name its
// stack then. Otherwise the player builds them, from the bottom up.
class StackablesY : public DraggablesBase {
 public:
  Ref<SceneObject> stackContainer;      // what no longer rides goes back there; when left empty, to its first parent
  Ref<BoxCollider> dragBounds;          // for all its objects, also those that ride along; may be empty
  float normalizedOverhang = 0.75f;     // how far one that only slides may stick out, in halves of its own width
  bool objectsRemainInStack = true;     // off: the player builds the piles
  bool deactivateStackObjects = false;  // only the top of each pile can be taken

  SETTINGS(DraggablesBase, stackContainer, dragBounds, normalizedOverhang, objectsRemainInStack, deactivateStackObjects)

  SceneObject* GetObjectStack(const DragObject& dragObj) const;  // or null
  SceneObject* GetTargetStack(const Collider& target) const { return GetTargetGroupForTarget(target); }
  std::vector<DragObject*> GetObjectsInStack(const SceneObject& stack) const;        // lowest first
  std::vector<DragObject*> GetObjectsBelowInStack(const DragObject& dragObj) const;  // nearest first
  std::vector<DragObject*> GetObjectsAboveInStack(const DragObject& dragObj) const;  // likewise
  std::vector<Collider*> GetTopTargets() const;  // the next free place of each stack
  bool TargetIsTopOfStack(const Collider& target) const;

  void OnTargetEntered(DragObject& dragObj, Collider& target) override;
  void OnTargetExited(DragObject& dragObj, Collider& target) override;
  void OnPickupObject(DragObject& dragObj) override;
  void OnDropObject(DragObject& dragObj) override;
  void CheckObjectsPlacement(DragObject& dragObj, bool bypassSolvedCheck) override;

 protected:
  void Started() override;

 private:
  void SetObjectsToMoveRelative(DragObject& dragObj);
  void ReleaseObjectsFromRelative();
  std::vector<DragObject*> Riders(const DragObject& dragObj) const;
  void LimitOverhang(const DragObject& dragObj);
  void DeactivateStackObjects();
  Collider* ClosestStackPosition(const DragObject& dragObj) const;
  void Place(DragObject& dragObj);  // if it is right

  Vec2 m_dragBoundsSize, m_dragBoundsOffset;  // as they were at the start
};
