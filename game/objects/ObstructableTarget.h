#pragma once
#include "engine/core/Component.h"
#include "game/objects/ITargetDelegate.h"

// A target that other things can block: nothing goes into a slot under a lid.
class ObstructableTarget : public Component, public ITargetDelegate {
 public:
  std::vector<Ref<Collider>> obstructors;
  SETTINGS(Component, obstructors)

  bool Obstructed = false;  // as of the last frame
  bool IsObstructed() const;
  void AddObstruction(Collider& obstruction);
  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) override;

 protected:
  void Started() override;
  void LateUpdate() override { Obstructed = IsObstructed(); }

 private:
  Ref<Collider> m_targetCollider;
};
