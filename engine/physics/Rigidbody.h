#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Geometry.h"
#include "engine/maths/Polygon.h"
#include "engine/physics/BodyConstraints.h"
#include "engine/physics/SurfaceMaterial.h"

ENUM(BodyType, Dynamic, Kinematic, Static)
ENUM(CollisionDetectionMode, Discrete, Continuous)
ENUM(Interpolation, None, Interpolate, Extrapolate)
ENUM(SleepMode, NeverSleep, StartAwake, StartAsleep)

struct SolidBody;

// Makes physics move its object, with all colliders on it and below it. Writing a transform puts the body there at once
// and leaves its velocity. Settings change through their Set functions.
class Rigidbody : public Component {
 public:
  Rigidbody();
  ~Rigidbody() override;

  static Rigidbody* Carrying(const SceneObject& object);  // the nearest one on it or above; null when there is none

  // ---- The 21 settings that a RigidbodyState keeps
  float AngularDrag() const { return angularDrag; }
  void SetAngularDrag(float perSecond);
  float AngularVelocity() const { return angularVelocity; }  // degrees per second
  void SetAngularVelocity(float degreesPerSecond);
  ::BodyType BodyType() const { return bodyType; }
  void SetBodyType(::BodyType type);
  Vec2 CenterOfMass() const;  // from the body's position, unturned; found from its colliders unless set
  void SetCenterOfMass(std::optional<Vec2> center);  // none: found from its colliders again
  ::CollisionDetectionMode CollisionDetectionMode() const { return collisionDetectionMode; }
  void SetCollisionDetectionMode(::CollisionDetectionMode mode);
  BodyConstraints Constraints() const { return constraints; }  // bits: FreezeX, FreezeY, FreezeRotation
  void SetConstraints(BodyConstraints newConstraints);
  float Drag() const { return drag; }
  void SetDrag(float perSecond);
  bool FreezesRotation() const { return constraints & FreezeRotation; }
  void SetFreezeRotation(bool freeze);  // touches no other constraint
  float GravityScale() const { return gravityScale; }
  void SetGravityScale(float scale);
  float Inertia() const;  // about the centre of mass; found from its colliders unless set
  void SetInertia(std::optional<float> newInertia);
  ::Interpolation Interpolation() const { return interpolation; }  // kept only: a frame never falls between two steps
  void SetInterpolation(::Interpolation newInterpolation);
  bool IsKinematic() const { return bodyType == ::BodyType::Kinematic; }
  void SetKinematic(bool isKinematic);  // false makes a kinematic body dynamic and leaves a static one
  float Mass() const;
  void SetMass(float newMass);
  Vec2 Position() const;
  void SetPosition(Vec2 position);
  float Rotation() const;  // degrees
  void SetRotation(float degrees);
  SurfaceMaterial SharedMaterial() const { return sharedMaterial; }
  void SetSharedMaterial(SurfaceMaterial material);
  bool IsSimulated() const { return simulated; }  // if not, nothing finds or touches its colliders
  void SetSimulated(bool isSimulated);
  ::SleepMode SleepMode() const { return sleepMode; }
  void SetSleepMode(::SleepMode mode);
  bool UsesAutoMass() const { return useAutoMass; }  // then its area is its mass
  void SetUseAutoMass(bool use);
  bool UsesFullKinematicContacts() const { return useFullKinematicContacts; }
  void SetUseFullKinematicContacts(bool use);  // then a kinematic body touches scenery and other kinematic ones
  Vec2 Velocity() const { return velocity; }
  void SetVelocity(Vec2 unitsPerSecond);

  SETTINGS(Component, angularDrag, angularVelocity, bodyType, centerOfMass, collisionDetectionMode, constraints, drag,
           gravityScale, inertia, interpolation, mass, sharedMaterial, simulated, sleepMode, useAutoMass,
           useFullKinematicContacts, velocity)

  bool IsLive() const { return simulated && IsRunning(); }

  // Within the next step, stopped by what is in the way. Its velocity stays what it is. A transform written later wins.
  void MovePosition(Vec2 position);
  void MoveRotation(float degrees);
  void AddImpulse(Vec2 impulse);
  void AddForceAt(Vec2 force, Vec2 point);  // over the next step
  int ContactPointCount() const;            // with solid colliders, in the last step

 protected:
  void Enabled() override;
  void Disabled() override;
  void SettingsAnimated() override;

 private:
  friend class Collider;
  friend class Contacts;
  friend class Physics;
  friend class RigidbodyState;
  friend class Solver;

  template <class T> void Change(T& setting, T value);
  void BeginAnew();                  // what its colliders touch ends, and begins again if they still touch
  AreaMass MassOfColliders() const;  // unturned, about its position

  float angularDrag = 0.05f, angularVelocity = 0;
  ::BodyType bodyType = ::BodyType::Dynamic;
  std::optional<Vec2> centerOfMass;
  ::CollisionDetectionMode collisionDetectionMode = ::CollisionDetectionMode::Discrete;
  BodyConstraints constraints;
  float drag = 0, gravityScale = 1;
  std::optional<float> inertia;
  ::Interpolation interpolation = ::Interpolation::None;
  float mass = 1;
  SurfaceMaterial sharedMaterial;
  bool simulated = true;
  ::SleepMode sleepMode = ::SleepMode::StartAwake;
  bool useAutoMass = false, useFullKinematicContacts = false;
  Vec2 velocity;

  static inline unsigned s_changes = 1;  // of any body's coming, going, simulation or type
  unsigned m_number = 0;                 // another one each time that its contacts have to begin anew
  unsigned m_rules = 0;                  // rises when it may touch others than before
  bool m_isChanged = true;               // since the solver has heard of it
  Affine m_placeSeen;
  bool m_rodeAlong = false;  // with other bodies
  Vec2 m_velocityBefore;     // the last step

  std::optional<Vec2> m_moveTo;
  std::optional<float> m_turnTo;
  Affine m_askedAt;  // where it stood when asked to move
  Vec2 m_impulse;
  struct Force {
    Vec2 force, point;
  };
  std::vector<Force> m_forces;
  SolidBody* m_solid = nullptr;
};
