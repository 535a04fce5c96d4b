/*
 * Keeps a Box2D world in step with the running bodies, joints and liquids. Step makes missing
 * bodies, fits changed colliders, prepares speeds and forces, lets Box2D move everything and reads
 * the result back. The listener collects the pairs that met meanwhile.
 */
#include "engine/physics/Solver.h"

#include <box2d/box2d.h>

#include <utility>

#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/SolverParts.h"

static_assert(Solver::kSkin == 2 * b2_polygonRadius);

static Collider* ColliderOf(b2Fixture* fixture) { return reinterpret_cast<Collider*>(fixture->GetUserData().pointer); }

struct Solver::Listener : b2ContactListener, b2ContactFilter {
  const Physics& physics;
  std::vector<Collider*> met;

  explicit Listener(const Physics& physics) : physics(physics) {}
  void BeginContact(b2Contact* contact) override {
    met.push_back(ColliderOf(contact->GetFixtureA()));
    met.push_back(ColliderOf(contact->GetFixtureB()));
  }
  bool ShouldCollide(b2Fixture* a, b2Fixture* b) override { return physics.MayTouch(*ColliderOf(a), *ColliderOf(b)); }
};

Solver::Solver(const Physics& physics)
    : m_physics(physics), m_listener(new Listener(physics)), m_world(new b2World({0, -9.81f})) {
  b2BodyDef ground;
  m_ground = m_world->CreateBody(&ground);
  // Box2D keeps only the pointer. The listener is declared before the world and so is destroyed
  // after it.
  m_world->SetContactListener(m_listener.get());
  m_world->SetContactFilter(m_listener.get());
}

Solver::~Solver() {
  // Loops over a copy, since Remove erases from the list itself.
  for (Rigidbody* body : std::vector(m_bodies)) Remove(*body);
  for (RelativeJoint* joint : std::vector(m_joints)) Remove(*joint);
}

const std::vector<Collider*>& Solver::MetInStep() const { return m_listener->met; }

void Solver::Remove(Rigidbody& body) {
  DropBody(body);
  std::erase(m_bodies, &body);
}

void Solver::Remove(Collider& collider) {
  DropShape(collider);
  std::erase(m_toFit, &collider);
}

void Solver::FitBeforeStep(Collider& collider) {
  // The flag keeps a collider from being queued twice.
  if (!std::exchange(collider.m_known.isToFit, true)) m_toFit.push_back(&collider);
}

void Solver::Step(float seconds) {
  // Goes first, because new and dropped bodies queue their colliders for the fitting below.
  for (Rigidbody* body : m_bodies) MakeOrDrop(*body);
  for (Collider* collider : std::exchange(m_toFit, {})) Fit(*collider, seconds);
  // All are settled before any rides, as riding reads the speed and leap of the carrier.
  for (Rigidbody* body : m_bodies)
    if (body->m_solid) Settle(*body, seconds);
  for (Rigidbody* body : m_bodies)
    if (body->m_solid) Ride(*body, seconds);
  for (RelativeJoint* joint : m_joints) Connect(*joint);
  for (Liquid* zone : m_zones) Lift(*zone);
  m_listener->met.clear();
  m_world->Step(seconds, 8, 3);
  ReadBack(seconds);
  StopGliding();
}
