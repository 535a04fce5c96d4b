#pragma once
#include "engine/core/Component.h"

// Keeps its object where another one is, unless somebody holds it.
class TrackObject : public Component {
 public:
  INNER_ENUM(Axis, None, X, Y, Z)
  INNER_ENUM(CoordSpace, Local, Global)

  Ref<SceneObject> objectToTrack;
  Axis lockAxis = Axis::None;                 // on which it stays where it was at first
  CoordSpace coordSpace = CoordSpace::Local;  // where both are measured; Local takes each below its own parent
  bool moveRelative = false;                  // at the distance that it had at first
  SETTINGS(Component, objectToTrack, lockAxis, coordSpace, moveRelative)

  Vec3 GetTrackedPosition() const;  // where it belongs now, in the world

 protected:
  void Started() override;
  void Update() override;

 private:
  Vec3 PositionOf(const SceneObject& object) const;

  Vec3 m_initialPos, m_initialObjectPos;
};
