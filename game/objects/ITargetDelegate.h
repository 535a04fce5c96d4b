#pragma once

class Collider;
class DragObject;
class GameObjectSets;

// A component that may refuse a target to a drag object: a closed cupboard, a covered slot.
class ITargetDelegate {
 public:
  virtual ~ITargetDelegate() = default;
  // The groups are the drag object's detectableTargetsByIndex when it asks for itself.
  virtual bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups = nullptr) = 0;
};
