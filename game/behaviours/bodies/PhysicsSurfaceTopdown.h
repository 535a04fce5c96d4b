#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Geometry.h"

class Collider;
class RelativeJoint;
class RelativeRigidbody;
class Rigidbody;

// A surface seen from above, such as a tablecloth: what lies on it moves with it. The body on this object, such as the
// cat's paw, can press it down and pull it along.
class PhysicsSurfaceTopdown : public Component {
 public:
  float forceMagnitude = 0;  // the most with which it pulls
  Ref<Collider> surface;
  std::vector<Ref<SceneObject>> surfaceObjects;  // that may lie on it
  SETTINGS(Component, forceMagnitude, surface, surfaceObjects)

  // ---- State, readable by all
  Ref<Rigidbody> forceBody;
  Ref<RelativeRigidbody> relative;   // lets the pulling body ride along
  Ref<RelativeJoint> relativeJoint;  // on the surface

  void SetState(bool pulls);
  bool ObjectIsOnSurface(const SceneObject& surfaceObject) const;
  void PositionForceBody(Vec2 point);
  void ApplyForce(float force);  // pushes all that lies on the surface towards this object

 protected:
  void Started() override;
  void PhysicsStep() override;
  void Update() override;

 private:
  void CarryAlong();

  // Of the surface, before physics moved it.
  std::optional<Affine> m_placeBefore;
  float m_rotationBefore = 0;
};
