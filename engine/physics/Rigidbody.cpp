#include "engine/physics/Rigidbody.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Pose.h"
#include "engine/physics/Solver.h"

REGISTER_COMPONENT(Rigidbody)

Rigidbody::Rigidbody() { BeginAnew(); }
Rigidbody::~Rigidbody() { ++s_changes; }

// Walks often, so it compares classes instead of casting.
Rigidbody* Rigidbody::Carrying(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent())
    for (Component* component : at->Components())
      if (&component->Class() == ClassOf<Rigidbody>) return static_cast<Rigidbody*>(component);
  return nullptr;
}

void Rigidbody::BeginAnew() {
  static unsigned last = 0;
  m_number = ++last;
  ++s_changes;
}

// ---- Settings

template <class T> void Rigidbody::Change(T& setting, T value) {
  setting = value;
  m_isChanged = true;
}

void Rigidbody::SetAngularDrag(float perSecond) { Change(angularDrag, perSecond); }
void Rigidbody::SetAngularVelocity(float degreesPerSecond) { Change(angularVelocity, degreesPerSecond); }
void Rigidbody::SetCenterOfMass(std::optional<Vec2> center) { Change(centerOfMass, center); }
void Rigidbody::SetCollisionDetectionMode(::CollisionDetectionMode mode) { Change(collisionDetectionMode, mode); }
void Rigidbody::SetConstraints(BodyConstraints newConstraints) { Change(constraints, newConstraints); }
void Rigidbody::SetDrag(float perSecond) { Change(drag, perSecond); }
void Rigidbody::SetGravityScale(float scale) { Change(gravityScale, scale); }
void Rigidbody::SetInertia(std::optional<float> newInertia) { Change(inertia, newInertia); }
void Rigidbody::SetInterpolation(::Interpolation newInterpolation) { Change(interpolation, newInterpolation); }
void Rigidbody::SetMass(float newMass) { Change(mass, newMass); }
void Rigidbody::SetSharedMaterial(SurfaceMaterial material) { Change(sharedMaterial, material); }
void Rigidbody::SetSleepMode(::SleepMode mode) { Change(sleepMode, mode); }
void Rigidbody::SetUseAutoMass(bool use) { Change(useAutoMass, use); }
void Rigidbody::SetVelocity(Vec2 unitsPerSecond) { Change(velocity, unitsPerSecond); }

void Rigidbody::SetFreezeRotation(bool freeze) {
  SetConstraints(freeze ? constraints | FreezeRotation : constraints & ~FreezeRotation);
}

void Rigidbody::SetKinematic(bool isKinematic) {
  if (isKinematic != IsKinematic() && (isKinematic || bodyType != ::BodyType::Static))
    SetBodyType(isKinematic ? ::BodyType::Kinematic : ::BodyType::Dynamic);
}

void Rigidbody::SetBodyType(::BodyType type) {
  if (type == bodyType) return;
  Change(bodyType, type);
  ++m_rules;
  ++s_changes;
}

void Rigidbody::SetUseFullKinematicContacts(bool use) {
  if (use == useFullKinematicContacts) return;
  Change(useFullKinematicContacts, use);
  ++m_rules;
  ++s_changes;
}

void Rigidbody::SetSimulated(bool isSimulated) {
  if (isSimulated == simulated) return;
  Change(simulated, isSimulated);
  BeginAnew();
}

// ---- Place

Vec2 Rigidbody::Position() const { return object().Position().xy(); }
void Rigidbody::SetPosition(Vec2 position) { object().SetPosition(Vec3(position, object().Position().z)); }
float Rigidbody::Rotation() const { return object().Rotation(); }
void Rigidbody::SetRotation(float degrees) { object().SetRotation(degrees); }

void Rigidbody::MovePosition(Vec2 position) {
  m_moveTo = position;
  m_askedAt = object().Flat();
}
void Rigidbody::MoveRotation(float degrees) {
  m_turnTo = degrees;
  m_askedAt = object().Flat();
}
void Rigidbody::AddImpulse(Vec2 impulse) { m_impulse += impulse; }
void Rigidbody::AddForceAt(Vec2 force, Vec2 point) { m_forces.push_back({force, point}); }

int Rigidbody::ContactPointCount() const { return Solver::ContactPointCount(*this); }

// ---- Mass

AreaMass Rigidbody::MassOfColliders() const {
  AreaMass sum;
  Affine inwards = Pose::Of(object().Flat()).Place().Inverse();
  for (const Collider* collider : object().AllInChildren<Collider>(Inactive::Included)) {
    if (collider->IsTrigger() || !collider->IsEnabled() || collider->Body() != this) continue;
    for (const Hull& hull : collider->WorldShape()) {
      if (!hull.HasArea()) continue;
      AreaMass part = MassOf(hull.Placed(inwards).Outline());
      sum.area += part.area;
      sum.inertia += part.inertia;
      sum.centre += part.centre * part.area;
    }
  }
  if (sum.area > 0) sum.centre *= 1 / sum.area;
  return sum;
}

float Rigidbody::Mass() const {
  if (!useAutoMass) return mass;
  float area = MassOfColliders().area;
  return area > 0 ? area : mass;
}

Vec2 Rigidbody::CenterOfMass() const { return centerOfMass ? *centerOfMass : MassOfColliders().centre; }

float Rigidbody::Inertia() const {
  if (inertia) return *inertia;
  AreaMass shape = MassOfColliders();
  return shape.area > 0 ? Mass() * (shape.inertia / shape.area - Vec2::Dot(shape.centre, shape.centre)) : 0;
}

// ---- Hooks

void Rigidbody::SettingsAnimated() {
  m_isChanged = true;
  ++m_rules;
  ++s_changes;
}

void Rigidbody::Enabled() {
  BeginAnew();
  if (Physics::Exists()) Physics::Get().m_solver->Add(*this);
}
void Rigidbody::Disabled() {
  BeginAnew();
  if (Physics::Exists()) Physics::Get().m_solver->Remove(*this);
}
