#pragma once
#include "game/objects/DragObject.h"
#include "game/objects/ObjectController.h"

class ObjectSets;

// Manages drag objects and the targets that they can be put on. Whenever one moves, it finds out which targets the
// object is over and tells it what it enters and leaves.
class DraggablesBase : public ObjectController {
 public:
  SharedList<Ref<DragObject>> dragObjects;
  Ref<ObjectSets> objectSets;                  // which of them are of one kind, such as one colour; may be empty
  std::vector<Ref<SceneObject>> targetGroups;  // all colliders below these are targets, unless they are to be clicked
  Ref<ITargetDelegate> targetDelegate;         // asked for all its objects; may be empty
  bool doPassiveDetection = false;             // also for objects that move while nobody holds them
  bool checkAllTargetsOnDrop = false;          // each drop looks again where all the objects are

  SETTINGS(ObjectController, dragObjects, objectSets, targetGroups, targetDelegate, doPassiveDetection,
           checkAllTargetsOnDrop)

  SharedList<Ref<Collider>> allTargets;  // found below the target groups
  const SharedList<Ref<Collider>>& AllTargets() const { return allTargets; }
  virtual void SetTargets();
  std::vector<Collider*> GetTargetsInGroup(const SceneObject& targetGroup) const;  // as they lie below it
  SceneObject* GetTargetGroupForTarget(const Collider& target) const;
  std::vector<Collider*> GetSiblingTargets(const Collider& target) const;
  std::vector<Collider*> GetTargetsInArea(const Collider* targetArea) const;
  std::vector<DragObject*> ObjectsInTargetGroup(const SceneObject& targetGroup) const;
  std::vector<DragObject*> GetSiblingObjects(const DragObject& dragObj, bool inTargetOnly) const;

  bool HasSiblingObjectInTarget(const DragObject& dragObj) const;
  bool HasSiblingInTargetGroup(const DragObject& dragObj, const Collider& target) const;

  void SetDoPassiveDetection(bool doPassive) { doPassiveDetection = doPassive; }
  // Looks again where all its objects are. A single target may be asked for.
  void CheckObjectsTargets(DragObject* excludeObjFromCheck = nullptr, Collider* targetToCheck = nullptr,
                           bool excludeHeld = false, bool flushTargets = false);
  // Likewise for one object: at once, or in the next frame when that is asked while another one is looked at.
  Routine UpdateActiveTargets(Ref<DragObject> dragObj, Ref<Collider> targetToCheck = nullptr);

  std::vector<Place> PlacesFor(DragObjectBase& held) override;  // right or wrong: where it belongs isn't told

  // ---- Hooks of the mechanics
  // It has come over a target. An override that doesn't call its base's keeps it out.
  virtual void OnTargetEntered(DragObject& dragObj, Collider& target);                      // (extend)
  virtual void OnTargetExited(DragObject& dragObj, Collider& target);                       // (extend)
  virtual void OnTargetEventOccurred(DragObject& dragObj, Collider& target, bool isEnter);  // after either
  virtual void OnPickupObject(DragObject&) {}
  virtual void OnMoveObject(DragObject&) {}  // in each step of a movement, before its targets are looked at
  virtual void OnDropObject(DragObject&) {}
  // Decides whether the object is placed and then, unless that is bypassed, whether the puzzle is solved.
  virtual void CheckObjectsPlacement(DragObject&, bool /*bypassSolvedCheck*/) {}

 protected:
  void Started() override;
  void Enabled() override;

  static Collider* Nearest(const std::vector<Collider*>& targets, Vec2 to);  // null when there are none

 private:
  void CheckInitialObjectsTargets(LevelInterface&) { CheckObjectsTargets(); }
  void ObjectIsMoving(DragObject& dragObj);
  void ObjectDropped(DragObject& dragObj);
  void TargetIsFree(GameEventData& data);

  bool m_updatingActiveTargets = false;
};
