#pragma once
#include "engine/core/Component.h"
#include "game/objects/ITargetDelegate.h"

// Beside the puzzle whose places lie one above the other, as its targetDelegate: nothing floats in a box. Only the
// lowest free places take things, and what loses its hold comes straight down.
class FillsFromBelow : public Component, public ITargetDelegate {
 public:
  SETTINGS(Component)
  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups = nullptr) override;

 protected:
  void LateUpdate() override;

 private:
  Collider* FreeBelow(const DragObject& dragObj, const Collider& place) const;  // null when there is none
};
