#pragma once
#include "engine/core/SceneObject.h"

class DragObjectBase;

// Goes with another object: in place, turn and size. The player may take it away while it follows; let go, it follows
// on from where it then is.
class ObjectTracker : public Component {
 public:
  INNER_ENUM(UpdateEvent, AfterFrame, EachFrame, PhysicsStep)

  bool TrackPosition = true;
  Vec3 PositionOffset;
  bool UpdateOffsetWhenHeld = true;  // the offset is measured anew while the player holds it
  bool ScalePositionOffset = false;  // times the other one's scale
  bool TrackRotation = true;
  float RotationOffset = 0;    // degrees
  bool ClampRotation = false;  // it never leans further than ClampedAngles, but falls back instead
  float ClampedAngles = 0;     // 0: it may turn all the way
  bool TrackScale = true;
  Vec3 ScaleOffset;
  bool UseGlobalScale = false;  // the other one's scale in the world
  UpdateEvent updateEvent = UpdateEvent::AfterFrame;
  bool StopTrackingOnPlaced = true;  // not while it is placed itself
  Ref<SceneObject> TrackedObject;
  SETTINGS(Component, TrackPosition, PositionOffset, UpdateOffsetWhenHeld, ScalePositionOffset, TrackRotation,
           RotationOffset, ClampRotation, ClampedAngles, TrackScale, ScaleOffset, UseGlobalScale, updateEvent,
           StopTrackingOnPlaced, TrackedObject)

  SceneObject* GetTrackedObject() const { return TrackedObject; }
  void SetTrackedObject(SceneObject* tracked) { TrackedObject = tracked; }
  bool TrackedObjectActive() const { return TrackedObject && TrackedObject->IsActive(); }
  float ClampedRotation(float angle) const;

 protected:
  void Started() override;
  void Update() override;
  void LateUpdate() override;
  void PhysicsStep() override;

 private:
  void TrackAt(UpdateEvent now);
  void DoTrackObject();

  Ref<DragObjectBase> m_dragObj;  // its own, or none
};
