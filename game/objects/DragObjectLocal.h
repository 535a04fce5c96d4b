#pragma once
#include "game/objects/DragObjectBase.h"

// A drag object that slides within its parent, however that is turned: a weight on a pendulum, a bead on a string.
// lockAxis counts in the parent's plane.
class DragObjectLocal : public DragObjectBase {
 public:
  SETTINGS(DragObjectBase)

  DragObjectLocal() { useGrabOffset = false; }

 protected:
  void Created() override;
  void PhysicsStep() override;

  Rect m_localBounds;  // of dragBounds, in the parent's plane, as created

 private:
  Vec2 m_startLocalPos;
};
