#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// A basket into which loose things tumble: they pass over its rim from outside, are nudged through the opening, and
// held by the rim once they are in. Nothing gets through its bottom, which is the rim's lowest edge. Its own trigger is
// the opening.
class Basket : public Component {
 public:
  std::vector<Ref<DragObjectBase>> basketObjects;
  Ref<Collider> basketRim;
  Ref<Collider> basketOuterEdge;   // outside of it a thing that comes in is pushed away
  Ref<Collider> basketFloor;       // all the room inside
  Ref<Collider> basketPushTarget;  // towards whose middle they are nudged
  float pushSpeed = 1;             // units per second
  bool delayNextTrigger = false;   // one after the other
  float delayLength = 1;           // seconds in between
  SETTINGS(Component, basketObjects, basketRim, basketOuterEdge, basketFloor, basketPushTarget, pushSpeed,
           delayNextTrigger, delayLength)

 protected:
  void TriggerBegin(Collider& other) override;
  void TriggerEnd(Collider& other) override;
  void PhysicsStep() override;

 private:
  bool IsInside(const DragObjectBase& thing) const;
  void Nudge(DragObjectBase& thing) const;
  void KeepAboveBottom(DragObjectBase& thing) const;
  void LetGo(const DragObjectBase* thing);  // null: those that have gone

  bool m_canTrigger = true;
  std::vector<Ref<DragObjectBase>> m_movingObjects;  // being nudged
};
