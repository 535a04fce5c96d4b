/*
 * Copies position, rotation and scale from a tracked object, each with its own offset and switch.
 * The three engine callbacks all lead to TrackAt, which lets through the one chosen by
 * updateEvent.
 */
#include "game/behaviours/followers/ObjectTracker.h"

#include <cmath>

#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(ObjectTracker)

void ObjectTracker::Started() { m_dragObj = object().Get<DragObjectBase>(); }

void ObjectTracker::Update() { TrackAt(UpdateEvent::EachFrame); }
void ObjectTracker::LateUpdate() { TrackAt(UpdateEvent::AfterFrame); }
void ObjectTracker::PhysicsStep() { TrackAt(UpdateEvent::PhysicsStep); }

void ObjectTracker::TrackAt(UpdateEvent now) {
  // An object below the tracked one in the tree moves with it anyway.
  if (now == updateEvent && TrackedObject && !object().IsIn(*TrackedObject)) DoTrackObject();
}

void ObjectTracker::DoTrackObject() {
  if (m_dragObj && m_dragObj->Placed() && StopTrackingOnPlaced) return;
  const SceneObject& tracked = *TrackedObject;
  const Vec3 scale = ScalePositionOffset ? tracked.Scale() : Vec3(1, 1, 1);
  // In the hand it isn't pulled back: its present distance becomes the offset. That is divided by
  // the scale because the position below multiplies by it again: a way of 6 at scale 2 is kept as
  // 3. A scale of 0 gives 0 instead of a division by zero.
  if (m_dragObj && m_dragObj->isBeingHeld && UpdateOffsetWhenHeld) {
    auto unscaled = [](float way, float scale) { return scale != 0 ? way / scale : 0; };
    const Vec3 way = object().Position() - tracked.Position();
    PositionOffset = {unscaled(way.x, scale.x), unscaled(way.y, scale.y), unscaled(way.z, scale.z)};
  }

  if (TrackPosition) object().SetPosition(tracked.Position() + PositionOffset * scale);
  if (TrackRotation) {
    const float angle = FullAngle(tracked.Rotation() + RotationOffset);
    object().SetRotation(ClampRotation ? ClampedRotation(angle) : angle);
  }
  // The result is set as local scale, even where it comes from the global one.
  if (TrackScale) object().SetLocalScale((UseGlobalScale ? tracked.Scale() : tracked.LocalScale()) + ScaleOffset);
}

// A saw-tooth: up to the limit it stays as it is, from there on it counts from the limit on the other side.
float ObjectTracker::ClampedRotation(float angle) const {
  const float limit = ClampedAngles;
  if (limit <= 0) return angle;
  // With a limit of 90, an angle of 80 stays; 100 is in the odd stretch and becomes 10 + 270 =
  // 280, which is -80; 200 is in an even one and becomes 20.
  const bool isOdd = static_cast<int>(angle / limit) % 2 != 0;
  return std::fmod(angle, limit) + (isOdd ? 360 - limit : 0);
}
