#pragma once
#include "engine/core/Component.h"

class LevelObject;
class Rigidbody;

// Lets a body ride along with another object. While the player holds it, it goes with the hand, and then keeps its new
// distance.
class RelativeRigidbody : public Component {
 public:
  bool relative = true;  // off: it stays where it is
  Ref<SceneObject> relativeTo;
  bool position = true;
  bool rotation = false;
  SETTINGS(Component, relative, relativeTo, position, rotation)

  void SetRelative(bool follows) { relative = follows; }
  void SetRelativeTransforms();  // takes the present distance for the right one

 protected:
  void Started() override;
  void Enabled() override;
  void PhysicsStep() override;

 private:
  void CameToRest(LevelObject&) { SetRelativeTransforms(); }

  Ref<Rigidbody> m_rigidbody;
  Vec2 m_relativePos;
  float m_relativeRot = 0;
  bool m_isBeingInteracted = false;
};
