#pragma once
#include "game/objects/Draggables.h"

// Joins the ends of all connectable pieces below its object, also of those that only come along with something else.
// Where one end lies on another, that one lies on it too. It is no puzzle of its own, so the level doesn't wait for it.
class ConnectableEnds : public Draggables {
 public:
  SETTINGS(Draggables)

  void SetTargets() override;
  void OnTargetEntered(DragObject& end, Collider& target) override;
  void OnTargetEventOccurred(DragObject& end, Collider& target, bool isEnter) override;

 protected:
  void Created() override;
  void Started() override;  // (replaces)
};
