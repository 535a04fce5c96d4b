#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Collider;
class RelativeJoint;
class RelativeRigidbody;
class Rigidbody;

// A surface seen from above, such as a tablecloth. What lies on it is below it in the tree: so it moves with it, unless
// it has a body that slides. The body on this object, such as the cat's paw, can press it down and pull it along.
class PhysicsSurfaceTopdown : public Component {
 public:
  float forceMagnitude = 0;  // the most with which it pulls
  Ref<Collider> surface;
  std::vector<Ref<SceneObject>> surfaceObjects;  // that may lie on it
  float returnTime = 0;  // seconds in which all comes back to where it was before the pull; 0: it stays where it is
  SETTINGS(Component, forceMagnitude, surface, surfaceObjects, returnTime)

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

 private:
  struct Pulled {  // and the place below its parent that it comes back to
    Ref<SceneObject> object;
    Vec3 home, from;
  };

  void RememberPlaces();
  void GiveBack();

  std::vector<Pulled> m_pulled;  // the surface first
};
