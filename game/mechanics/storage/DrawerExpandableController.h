#pragma once
#include "game/mechanics/storage/DrawerController.h"

// For drawers that slide out of a box: a thing goes into the topmost open one below it however large it is, stays while
// it lies in the drawer's picture, and is loose once it has left the box.
class DrawerExpandableController : public DrawerController {
 public:
  SETTINGS(DrawerController)

  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) override;

 protected:
  void Enabled() override;
  void PhysicsStep() override;  // (replaces)
  void TryAddObjectToDrawer(LevelObject& object, bool isPassive) override;
  void ObjectDroppedOutsideAnyDrawer(LevelObject& object, float delay) override;

 private:
  void LeaveTarget(DragObject& picked);
  Drawer* HoveredDrawer(const LevelObject& object, Drawer* current) const;
};
