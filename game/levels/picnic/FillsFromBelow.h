#pragma once
#include "engine/core/Component.h"
#include "game/objects/ITargetDelegate.h"

// Beside the puzzle whose places lie one above the other, as its targetDelegate: nothing floats in a box. What is let
// go lands on what lies under it, or else on the lowest free place beside that, and what loses its hold comes straight
// down.
class FillsFromBelow : public Component, public ITargetDelegate {
 public:
  SETTINGS(Component)
  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups = nullptr) override;

 protected:
  void LateUpdate() override;

 private:
  std::vector<Collider*> FreeFor(const DragObject& dragObj) const;  // places
  void FollowHand(DragObject& held);
};
