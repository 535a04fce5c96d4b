#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Frame_RotateObject;

// What things in a painting roll on, or where they leave it: a trigger.
class FrameSurface : public Component {
 public:
  INNER_ENUM(SurfaceType, Normal, Exit)
  INNER_ENUM(DirectionType, Left, None, Right)

  Ref<Frame_RotateObject> Frame;
  FrameSurface::SurfaceType SurfaceType = FrameSurface::SurfaceType::Normal;
  Ref<Frame_RotateObject> TargetFrame;           // into which an exit leads; without one it begins anew
  bool ExitCollisionDirectionDependent = false;  // it is one only for what moves in this direction:
  FrameSurface::DirectionType DirectionType = FrameSurface::DirectionType::None;
  Asset<AudioClip> CollisionSound;
  SETTINGS(Component, Frame, SurfaceType, TargetFrame, ExitCollisionDirectionDependent, DirectionType, CollisionSound)

 protected:
  void TriggerBegin(Collider& other) override;
  void ContactBegin(const Contact& contact) override;
};

// A wall that shuts behind whatever passes this trigger.
class FrameSurfaceActivator : public Component {
 public:
  Ref<FrameSurface> Surface;
  SETTINGS(Component, Surface)

 protected:
  void Enabled() override;
  void TriggerBegin(Collider& other) override;
};
