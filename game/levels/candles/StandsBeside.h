#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObjectBase;

// It hides neither its like nor a face: let go there, it slides a little to the side. They close up where many stand.
class StandsBeside : public Component {
 public:
  std::vector<Ref<DragObjectBase>> others;  // itself may be one of them
  std::vector<Ref<Collider>> faces;
  float width = 1.2f;     // of itself
  float furthest = 7.9f;  // to either side, in the world
  SETTINGS(Component, others, faces, width, furthest)

 protected:
  void Enabled() override;
  void PhysicsStep() override;

 private:
  void AtRest(DragObjectBase&) { m_hasCome = true; }
  bool IsFree(float x, float apart) const;

  bool m_hasCome = false;  // to rest, just now
};
