#pragma once

class Collider;
class DragObject;
class GameObjectSets;

// A component that may refuse a target to a drag object: a closed cupboard, a covered slot.
class ITargetDelegate {
 public:
  virtual ~ITargetDelegate() = default;
  virtual bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) = 0;
};
