#pragma once
#include "engine/core/Component.h"

// The edge of a lid that may also be taken further down: it goes on ahead of the hand, so that the lid is shut as the
// hand has come as far beyond the hinge as it was before it.
class HeldAnywhere : public Component {
 public:
  Ref<SceneObject> hinge;
  SETTINGS(Component, hinge)

 protected:
  void PhysicsStep() override;

 private:
  float m_ahead = 0;  // how many times as far from the hinge as the hand; 0: nobody holds it
};
