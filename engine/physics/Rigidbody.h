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
  float AngularDrag() const { return m_angularDrag; }
  void SetAngularDrag(float perSecond);
  float AngularVelocity() const { return m_angularVelocity; }  // degrees per second
  void SetAngularVelocity(float degreesPerSecond);
  ::BodyType BodyType() const { return m_bodyType; }
  void SetBodyType(::BodyType type);
  Vec2 CenterOfMass() const;  // from the body's position, unturned; found from its colliders unless set
  void SetCenterOfMass(std::optional<Vec2> center);  // none: found from its colliders again
  ::CollisionDetectionMode CollisionDetectionMode() const { return m_collisionDetectionMode; }
  void SetCollisionDetectionMode(::CollisionDetectionMode mode);
  BodyConstraints Constraints() const { return m_constraints; }  // bits: FreezeX, FreezeY, FreezeRotation
  void SetConstraints(BodyConstraints constraints);
  float Drag() const { return m_drag; }
  void SetDrag(float perSecond);
  bool FreezesRotation() const { return m_constraints & FreezeRotation; }
  void SetFreezeRotation(bool freeze);  // touches no other constraint
  float GravityScale() const { return m_gravityScale; }
  void SetGravityScale(float scale);
  float Inertia() const;  // about the centre of mass; found from its colliders unless set
  void SetInertia(std::optional<float> inertia);
  ::Interpolation Interpolation() const { return m_interpolation; }  // kept only: a frame never falls between two steps
  void SetInterpolation(::Interpolation interpolation);
  bool IsKinematic() const { return m_bodyType == ::BodyType::Kinematic; }
  void SetKinematic(bool isKinematic);  // false makes a kinematic body dynamic and leaves a static one
  float Mass() const;
  void SetMass(float mass);
  Vec2 Position() const;
  void SetPosition(Vec2 position);
  float Rotation() const;  // degrees
  void SetRotation(float degrees);
  SurfaceMaterial SharedMaterial() const { return m_sharedMaterial; }
  void SetSharedMaterial(SurfaceMaterial material);
  bool IsSimulated() const { return m_simulated; }  // if not, nothing finds or touches its colliders
  void SetSimulated(bool isSimulated);
  ::SleepMode SleepMode() const { return m_sleepMode; }
  void SetSleepMode(::SleepMode mode);
  bool UsesAutoMass() const { return m_useAutoMass; }  // then its area is its mass
  void SetUseAutoMass(bool use);
  bool UsesFullKinematicContacts() const { return m_useFullKinematicContacts; }
  void SetUseFullKinematicContacts(bool use);  // then a kinematic body touches scenery and other kinematic ones
  Vec2 Velocity() const { return m_velocity; }
  void SetVelocity(Vec2 unitsPerSecond);

  SETTINGS(Component, m_angularDrag, m_angularVelocity, m_bodyType, m_centerOfMass, m_collisionDetectionMode,
           m_constraints, m_drag, m_gravityScale, m_inertia, m_interpolation, m_mass, m_sharedMaterial, m_simulated,
           m_sleepMode, m_useAutoMass, m_useFullKinematicContacts, m_velocity)

  bool IsLive() const { return m_simulated && IsRunning(); }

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

  void AskToMove();
  bool IsAsked() const;
  template <class T> void Change(T& setting, T value);
  void BeginAnew();                  // what its colliders touch ends, and begins again if they still touch
  AreaMass MassOfColliders() const;  // unturned, about its position

  float m_angularDrag = 0.05f, m_angularVelocity = 0;
  ::BodyType m_bodyType = ::BodyType::Dynamic;
  std::optional<Vec2> m_centerOfMass;
  ::CollisionDetectionMode m_collisionDetectionMode = ::CollisionDetectionMode::Discrete;
  BodyConstraints m_constraints;
  float m_drag = 0, m_gravityScale = 1;
  std::optional<float> m_inertia;
  ::Interpolation m_interpolation = ::Interpolation::None;
  float m_mass = 1;
  SurfaceMaterial m_sharedMaterial;
  bool m_simulated = true;
  ::SleepMode m_sleepMode = ::SleepMode::StartAwake;
  bool m_useAutoMass = false, m_useFullKinematicContacts = false;
  Vec2 m_velocity;

  static inline unsigned s_changes = 1;  // of any body's coming, going, simulation or type
  unsigned m_number = 0;                 // another one each time that its contacts have to begin anew
  unsigned m_rules = 0;                  // rises when it may touch others than before
  bool m_isChanged = true;               // since the solver has heard of it
  Affine m_placeSeen;
  bool m_rodeAlong = false;  // with other bodies
  Vec2 m_velocityBefore;     // the last step

  std::optional<Vec2> m_moveTo;
  std::optional<float> m_turnTo;
  Affine m_askedAt;           // where it stood when asked to move
  unsigned m_askedAfter = 0;  // so many writes
  Vec2 m_impulse;
  struct Force {
    Vec2 force, point;
  };
  std::vector<Force> m_forces;
  SolidBody* m_solid = nullptr;
};
