#pragma once
#include "engine/core/Component.h"
#include "game/events/GameEvents.h"
#include "game/objects/ITargetDelegate.h"

struct GameEvent_TargetIsFree : GameEvent {};  // Target: what lay over it has gone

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
  void LateUpdate() override;

 private:
  struct Refusal {
    Ref<DragObject> dragObj;
    Ref<Collider> target;
    bool operator==(const Refusal&) const = default;
  };
  bool IsCovered(const DragObject& dragObj, const Collider& target) const;

  Ref<Collider> m_targetCollider;
  std::vector<Refusal> m_refusals;  // since what lay over them was last gone
};
