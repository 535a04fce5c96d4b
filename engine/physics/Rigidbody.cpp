/*
 * Holds a body's settings and requests and works out its mass from the colliders it carries.
 * Setters mark the body as changed; those that decide what it may touch also raise m_rules and
 * s_changes, which makes Physics look at the colliders again. Moves, impulses and forces are only
 * stored here. Enabled and Disabled hand the body to the solver and take it back.
 */
#include "engine/physics/Rigidbody.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Pose.h"
#include "engine/physics/Solver.h"

REGISTER_COMPONENT(Rigidbody)

Rigidbody::Rigidbody() { BeginAnew(); }
// Destroying a body need not move anything, so the counter tells Physics that colliders may have
// lost theirs.
Rigidbody::~Rigidbody() { ++s_changes; }

// Walks often, so it compares classes instead of casting.
Rigidbody* Rigidbody::Carrying(const SceneObject& object) {
  // The nearest body wins, beginning with the object itself. Only the exact class matches, which
  // makes the static_cast right; a derived class would be passed over.
  for (const SceneObject* at = &object; at; at = at->Parent())
    for (Component* component : at->Components())
      if (&component->Class() == ClassOf<Rigidbody>) return static_cast<Rigidbody*>(component);
  return nullptr;
}

void Rigidbody::BeginAnew() {
  static unsigned last = 0;
  // Begins at 1, since Physics takes 0 for no body. A fresh number makes its colliders count as
  // having come to another body.
  m_number = ++last;
  ++s_changes;
}

// ---- Settings

template <class T> void Rigidbody::Change(T& setting, T value) {
  // The old value is not compared, so setting the same one again also marks the body as changed.
  setting = value;
  m_isChanged = true;
}

void Rigidbody::SetAngularDrag(float perSecond) { Change(m_angularDrag, perSecond); }
void Rigidbody::SetAngularVelocity(float degreesPerSecond) { Change(m_angularVelocity, degreesPerSecond); }
void Rigidbody::SetCenterOfMass(std::optional<Vec2> center) { Change(m_centerOfMass, center); }
void Rigidbody::SetCollisionDetectionMode(::CollisionDetectionMode mode) { Change(m_collisionDetectionMode, mode); }
void Rigidbody::SetConstraints(BodyConstraints constraints) { Change(m_constraints, constraints); }
void Rigidbody::SetDrag(float perSecond) { Change(m_drag, perSecond); }
void Rigidbody::SetGravityScale(float scale) { Change(m_gravityScale, scale); }
void Rigidbody::SetInertia(std::optional<float> inertia) { Change(m_inertia, inertia); }
void Rigidbody::SetInterpolation(::Interpolation interpolation) { Change(m_interpolation, interpolation); }
void Rigidbody::SetMass(float mass) { Change(m_mass, mass); }
void Rigidbody::SetSharedMaterial(SurfaceMaterial material) { Change(m_sharedMaterial, material); }
void Rigidbody::SetSleepMode(::SleepMode mode) { Change(m_sleepMode, mode); }
void Rigidbody::SetUseAutoMass(bool use) { Change(m_useAutoMass, use); }
void Rigidbody::SetVelocity(Vec2 unitsPerSecond) { Change(m_velocity, unitsPerSecond); }

void Rigidbody::SetFreezeRotation(bool freeze) {
  SetConstraints(freeze ? m_constraints | FreezeRotation : m_constraints & ~FreezeRotation);
}

void Rigidbody::SetKinematic(bool isKinematic) {
  // Switching kinematic off leaves a static body static instead of setting it free.
  if (isKinematic != IsKinematic() && (isKinematic || m_bodyType != ::BodyType::Static))
    SetBodyType(isKinematic ? ::BodyType::Kinematic : ::BodyType::Dynamic);
}

void Rigidbody::SetBodyType(::BodyType type) {
  // Leaving early matters here: a raised s_changes makes the next refresh walk all colliders.
  if (type == m_bodyType) return;
  Change(m_bodyType, type);
  ++m_rules;
  ++s_changes;
}

void Rigidbody::SetUseFullKinematicContacts(bool use) {
  if (use == m_useFullKinematicContacts) return;
  Change(m_useFullKinematicContacts, use);
  ++m_rules;
  ++s_changes;
}

void Rigidbody::SetSimulated(bool isSimulated) {
  if (isSimulated == m_simulated) return;
  Change(m_simulated, isSimulated);
  BeginAnew();
}

// ---- Place

Vec2 Rigidbody::Position() const { return object().Position().xy(); }
void Rigidbody::SetPosition(Vec2 position) { object().SetPosition(Vec3(position, object().Position().z)); }
float Rigidbody::Rotation() const { return object().Rotation(); }
void Rigidbody::SetRotation(float degrees) { object().SetRotation(degrees); }

void Rigidbody::MovePosition(Vec2 position) {
  AskToMove();
  m_moveTo = position;
}
void Rigidbody::MoveRotation(float degrees) {
  AskToMove();
  m_turnTo = degrees;
}
void Rigidbody::AskToMove() {
  // A request that no longer holds is dropped whole, so an old turn does not come back with a new
  // move. One that still holds stays, so MovePosition and MoveRotation can be asked for together.
  // This has to come before the two marks below are renewed, since IsAsked reads them.
  if (!IsAsked()) m_moveTo.reset(), m_turnTo.reset();
  m_askedAt = object().Flat();
  m_askedAfter = object().Writes();
}
bool Rigidbody::IsAsked() const {
  // A request lapses as soon as the object is written to or stands elsewhere: whoever placed it
  // later wins.
  return (m_moveTo || m_turnTo) && object().Writes() == m_askedAfter && Same(object().Flat(), m_askedAt);
}
void Rigidbody::AddImpulse(Vec2 impulse) { m_impulse += impulse; }
void Rigidbody::AddForceAt(Vec2 force, Vec2 point) { m_forces.push_back({force, point}); }

int Rigidbody::ContactPointCount() const { return Solver::ContactPointCount(*this); }

// ---- Mass

AreaMass Rigidbody::MassOfColliders() const {
  AreaMass sum;
  // The pose has no scale, so areas keep their size in the world while centres are measured from
  // the body's own place and turn.
  Affine inwards = Pose::Of(object().Flat()).Place().Inverse();
  for (const Collider* collider : object().AllInChildren<Collider>(Inactive::Included)) {
    // Colliders below a nested body belong to that one. Those on inactive objects count, as long
    // as they are enabled themselves.
    if (collider->IsTrigger() || !collider->IsEnabled() || collider->Body() != this) continue;
    for (const Hull& hull : collider->WorldShape()) {
      if (!hull.HasArea()) continue;
      AreaMass part = MassOf(hull.Placed(inwards).Outline());
      sum.area += part.area;
      sum.inertia += part.inertia;
      // Centres are weighted by area and divided at the end: area 1 at 0 and area 3 at 4 give 12 /
      // 4 = 3. Hulls that overlap count twice where they do.
      sum.centre += part.centre * part.area;
    }
  }
  if (sum.area > 0) sum.centre *= 1 / sum.area;
  return sum;
}

float Rigidbody::Mass() const {
  if (!m_useAutoMass) return m_mass;
  // Each unit of area weighs 1. A body with only edges or triggers has no area and falls back to
  // the set mass.
  float area = MassOfColliders().area;
  return area > 0 ? area : m_mass;
}

Vec2 Rigidbody::CenterOfMass() const { return m_centerOfMass ? *m_centerOfMass : MassOfColliders().centre; }

float Rigidbody::Inertia() const {
  if (m_inertia) return *m_inertia;
  AreaMass shape = MassOfColliders();
  // The sum is about the object's origin, and taking off the squared distance brings it to the
  // centre. Inertia 20 over area 2 is 10; with the centre 3 away 1 is left, times the mass.
  return shape.area > 0 ? Mass() * (shape.inertia / shape.area - Vec2::Dot(shape.centre, shape.centre)) : 0;
}

// ---- Hooks

void Rigidbody::SettingsAnimated() {
  // Nothing tells which settings were written, so this raises all that any of the setters would
  // for a change of rules.
  m_isChanged = true;
  ++m_rules;
  ++s_changes;
}

void Rigidbody::Enabled() {
  BeginAnew();
  if (Physics::Exists()) Physics::Get().m_solver->Add(*this);
}
void Rigidbody::Disabled() {
  // A new number here too, so that its colliders are looked at again once it is off.
  BeginAnew();
  if (Physics::Exists()) Physics::Get().m_solver->Remove(*this);
}
