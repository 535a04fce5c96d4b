#pragma once
#include "game/objects/DragObjectBase.h"

// A drag object that slides within another object, however that is turned: a weight on a pendulum, a bead on a string.
// lockAxis counts in the plane of that one.
class DragObjectLocal : public DragObjectBase {
 public:
  Ref<SceneObject> Parent;  // in which it slides; its own parent when left empty
  SETTINGS(DragObjectBase, Parent)

  DragObjectLocal() { useGrabOffset = false; }

 protected:
  void Created() override;
  void PhysicsStep() override;

  Rect m_localBounds;  // of dragBounds, in Parent's plane, as created

 private:
  Vec2 m_startLocalPos;
};
