// The solver's side of bodies: their settings and places before a step, and what became of them.
#include <box2d/box2d.h>

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RelativeJoint.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Solver.h"
#include "engine/physics/SolverParts.h"

constexpr float kRadians = kPi / 180;

// One sum tests all three: a NaN or an infinity in any of them leaves the sum not finite.
static bool IsSound(const Pose& pose) { return std::isfinite(pose.at.x + pose.at.y + pose.angle); }

int Solver::ContactPointCount(const Rigidbody& body) {
  int points = 0;
  // Box2D lists a contact as soon as the bounding boxes overlap, so those that don't touch are
  // passed over. A body that isn't in the solver has no points.
  for (b2ContactEdge* edge = body.m_solid ? body.m_solid->body->GetContactList() : nullptr; edge; edge = edge->next)
    if (edge->contact->IsTouching()) points += edge->contact->GetManifold()->pointCount;
  return points;
}

void Solver::MakeOrDrop(Rigidbody& body) {
  Pose now = Pose::Of(body.object().Flat());
  // A place that isn't finite takes the body out of the solver; it is made again in the first step
  // that finds it sound and live.
  if (!body.IsLive() || !IsSound(now)) return DropBody(body);
  if (body.m_solid) return;
  b2BodyDef definition;
  definition.position = ToSolver(now.at);
  definition.angle = now.angle;
  definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&body);
  body.m_solid = new SolidBody{.body = m_world->CreateBody(&definition), .last = now, .solved = now};
  // The definition leaves the body static, with default settings; this makes Settle write the real
  // ones before the step.
  body.m_isChanged = true;
  for (Collider* collider : m_physics.m_colliders)
    if (collider->Body() == &body) FitBeforeStep(*collider);
}

void Solver::DropBody(Rigidbody& body) {
  // Moves asked for are forgotten even when there is no solver body, so that they don't happen
  // much later.
  body.m_moveTo.reset();
  body.m_turnTo.reset();
  SolidBody* solid = std::exchange(body.m_solid, nullptr);
  if (!solid) return;
  // Shapes and joints go before the body, since Box2D destroys what is attached to it and their
  // pointers would dangle. They are matched by the body that they really sit on, and the colliders
  // are queued to be fitted anew.
  for (Collider* collider : m_physics.m_colliders)
    if (collider->m_solid && collider->m_solid->on == solid->body) DropShape(*collider), FitBeforeStep(*collider);
  for (RelativeJoint* joint : m_joints)
    if (joint->m_solid && (joint->m_solid->own == solid->body || joint->m_solid->other == solid->body))
      Disconnect(*joint);
  // Takes the rail along, which is a joint on this body.
  m_world->DestroyBody(solid->body);
  delete solid;
}

// ---- Before a step

void Solver::WriteSettings(Rigidbody& body) {
  b2Body& solved = *body.m_solid->body;
  // A dynamic body with all three freezes is static to the solver, which needs no rail and can't
  // be pushed out of place.
  bool isFrozen = body.m_bodyType == BodyType::Dynamic && (body.m_constraints & FreezeAll) == FreezeAll;
  solved.SetType(body.IsKinematic()                                ? b2_kinematicBody
                 : body.m_bodyType == BodyType::Static || isFrozen ? b2_staticBody
                                                                   : b2_dynamicBody);
  solved.SetBullet(body.m_collisionDetectionMode == CollisionDetectionMode::Continuous);
  solved.SetFixedRotation(body.FreezesRotation());
  solved.SetLinearDamping(std::max(Sound(body.m_drag), 0.0f));
  solved.SetAngularDamping(std::max(Sound(body.m_angularDrag), 0.0f));
  solved.SetGravityScale(Sound(body.m_gravityScale));
  for (b2Fixture* fixture = solved.GetFixtureList(); fixture; fixture = fixture->GetNext()) {
    fixture->SetFriction(body.m_sharedMaterial.friction);
    fixture->SetRestitution(body.m_sharedMaterial.bounce);
  }
  for (b2ContactEdge* edge = solved.GetContactList(); edge; edge = edge->next)  // they keep what they began with
    edge->contact->ResetFriction(), edge->contact->ResetRestitution();
  // About the position, and never so small that rounding eats it. Last, since most other settings undo it.
  const Vec2 centre = Sound(body.CenterOfMass());
  b2MassData mass{
      Clamp(Sound(body.Mass(), 1), 1e-4f, 1e6f), {Clamp(centre.x, -1e3f, 1e3f), Clamp(centre.y, -1e3f, 1e3f)}, 0};
  float offCentre = mass.mass * mass.center.LengthSquared();
  // Box2D wants the inertia about the position and subtracts the off-centre part again, which must
  // leave more than zero. Mass 2 with its centre at (3, 4) has 2 * 25 = 50 off centre; an inertia
  // of 1 makes 51, and one of 0 still makes 50.005.
  mass.I = offCentre + std::max({Sound(body.Inertia()), 1e-5f, offCentre * 1e-4f});
  solved.SetMassData(&mass);
  solved.SetSleepingAllowed(body.m_sleepMode != SleepMode::NeverSleep);
  // What can't move forgets its speed, so that it doesn't shoot off when it is let go.
  const bool isStill = solved.GetType() == b2_staticBody;
  if (isStill) body.m_velocity = {};
  if (isStill || (body.FreezesRotation() && !body.IsKinematic())) body.m_angularVelocity = 0;
  // Written after the mass, because SetMassData alters the speed when the centre of mass shifts.
  solved.SetLinearVelocity(ToSolver(Sound(body.m_velocity)));
  solved.SetAngularVelocity(Sound(body.m_angularVelocity) * kRadians);
}

// Moves are written as the speed that gets there, so that what is in the way is met.
void Solver::Settle(Rigidbody& body, float seconds) {
  SolidBody& solid = *body.m_solid;
  b2Body& solved = *solid.body;
  const Pose now = Pose::Of(body.object().Flat());
  // A place other than the one noted last means that a transform was written since, on the object
  // or above it.
  const bool isWritten = !(now == solid.last), isChanged = std::exchange(body.m_isChanged, false);
  const bool rodeAlong = std::exchange(body.m_rodeAlong, false);
  if (isChanged) WriteSettings(body);

  Pose from = now;
  solid.target = now;
  solid.isDriven = body.IsAsked() && solved.GetType() != b2_staticBody;
  if (solid.isDriven) {
    if (body.m_moveTo) solid.target.at = Sound(*body.m_moveTo);
    if (body.m_turnTo) solid.target.angle += Pose::TurnTo(body.object(), Sound(*body.m_turnTo));
    from = Leap(body, now, solid.target);
  } else if (isWritten && body.IsKinematic() && !rodeAlong && Length(now.at - solid.last.at) < kLongestGlide) {
    // A short transform write on a kinematic body becomes a glide: it is put back to where it was
    // and driven to the new place, so it pushes what it meets. Longer writes just jump.
    solid.isDriven = true;
    from = solid.last;
  }
  // What the solver body is shifted by against its object: forward for a leap, backward for a
  // glide. A write from x = 2 to 2.5 gives -0.5. Ride shifts the passengers by the same.
  solid.leap = from.at - now.at;
  body.m_moveTo.reset();
  body.m_turnTo.reset();

  bool hasJumped = isWritten || !(from == now);
  if (hasJumped) Jump(solved, from);
  // A rail is anchored where the body stood and made for the constraints of that time, so either
  // change needs a new one.
  if (solid.rail && (hasJumped || isChanged)) m_world->DestroyJoint(std::exchange(solid.rail, nullptr));
  if (!solid.rail && solved.GetType() == b2_dynamicBody) HoldFrozenAxes(body, from);
  if (solid.isDriven) {
    // Gravity and damping would change the speed on the way and the body would miss its goal. Half
    // a unit in 0.02 seconds needs 25 units per second.
    solved.SetGravityScale(0);
    solved.SetLinearDamping(0);
    solved.SetAngularDamping(0);
    solved.SetLinearVelocity(ToSolver((solid.target.at - from.at) * (1 / seconds)));
    solved.SetAngularVelocity(ShorterRadians(solid.target.angle - from.angle) / seconds);
    body.m_isChanged = true;  // the settings come back with the next step
  }
  if (isChanged || hasJumped || solid.isDriven) solved.SetAwake(true);
  // Only the first settling can put a body to sleep, and not while it is being driven.
  if (std::exchange(solid.isNew, false) && body.m_sleepMode == SleepMode::StartAsleep && !solid.isDriven)
    solved.SetAwake(false);

  if (!Same(body.m_impulse, {})) solved.ApplyLinearImpulseToCenter(ToSolver(Sound(body.m_impulse)), true);
  body.m_impulse = {};
  for (const Rigidbody::Force& force : std::exchange(body.m_forces, {}))
    solved.ApplyForce(ToSolver(Sound(force.force)), ToSolver(Sound(force.point)), true);
  // Holds the impulses already but not the forces, which Box2D adds during the step, nor the ride,
  // which comes later.
  body.m_velocityBefore = FromSolver(solved.GetLinearVelocity());
  solid.last = now;
}

// What a hand or a script drives takes along what stands in it, with a body of its own or not. That one gets the same
// speed on top of its own for this step, so that nothing in there pushes it.
void Solver::Ride(Rigidbody& body, float seconds) {
  SolidBody& solid = *body.m_solid;
  b2Body& solved = *solid.body;
  // Cleared each step, so that GetOff takes nothing away from a body that didn't ride.
  solid.ride = {};
  solid.rideTurn = 0;
  if (solid.isDriven || solved.GetType() == b2_staticBody) return;  // what is frozen moves with the tree
  const SolidBody* driven = nullptr;
  // The nearest driven body above counts; bodies in between that aren't driven are passed over.
  for (SceneObject* above = body.object().Parent(); above && !driven; above = above->Parent()) {
    auto* carrier = above->Get<Rigidbody>();
    if (carrier && carrier->m_solid && carrier->m_solid->isDriven) driven = carrier->m_solid;
  }
  if (!driven) return;
  if (!Same(driven->leap, {})) Jump(solved, {FromSolver(solved.GetPosition()) + driven->leap, solved.GetAngle()});
  // Includes the carrier's turning: at 2 radians per second, a centre 3 units to its right gets 6
  // units per second upwards.
  solid.ride = FromSolver(driven->body->GetLinearVelocityFromWorldPoint(solved.GetWorldCenter()));
  solid.rideTurn = driven->body->GetAngularVelocity();
  if (Same(solid.ride, {}) && solid.rideTurn == 0) return;
  // The rail is tied to the ground and would hold the body back from its carrier.
  if (solid.rail) m_world->DestroyJoint(std::exchange(solid.rail, nullptr));
  const bool isSlowed = solved.GetType() == b2_dynamicBody;  // which this makes up for
  // Box2D divides the speed by 1 + seconds * damping. With a damping of 5 and 0.02 seconds that is
  // 1.1, so a ride of 10 is added as 11.
  const float drag = isSlowed ? 1 + seconds * solved.GetLinearDamping() : 1;
  const float angularDrag = isSlowed ? 1 + seconds * solved.GetAngularDamping() : 1;
  solved.SetLinearVelocity(solved.GetLinearVelocity() + ToSolver(solid.ride * drag));
  solved.SetAngularVelocity(solved.GetAngularVelocity() + solid.rideTurn * angularDrag);
  solved.SetAwake(true);
}

// Afterwards only its own speed is left. What something has stopped on the way doesn't start backwards.
void Solver::GetOff(Rigidbody& body) {
  SolidBody& solid = *body.m_solid;
  b2Body& solved = *solid.body;
  const Vec2 velocity = FromSolver(solved.GetLinearVelocity());
  // The share of the ride that is left in the speed, kept from 0 to 1. With a ride of (4, 0), a
  // speed of (6, 1) leaves (2, 1), while (1, 0) leaves nothing instead of (-3, 0).
  const float along = Vec2::Dot(velocity, solid.ride), whole = Vec2::Dot(solid.ride, solid.ride);
  if (whole > 0) solved.SetLinearVelocity(ToSolver(velocity - solid.ride * Clamp(along / whole, 0, 1)));
  if (solid.rideTurn != 0) {
    const float part = Clamp(solved.GetAngularVelocity() / solid.rideTurn, 0, 1);
    solved.SetAngularVelocity(solved.GetAngularVelocity() - solid.rideTurn * part);
  }
}

void Solver::HoldFrozenAxes(Rigidbody& body, const Pose& at) {
  int frozen = body.m_constraints & (FreezeX | FreezeY);
  if (!frozen) return;
  b2Body* solved = body.m_solid->body;
  b2RevoluteJointDef pin;
  b2WheelJointDef line;
  pin.Initialize(m_ground, solved, ToSolver(at.at));
  // The axis is the direction that stays free, so FreezeX gets the vertical one. Both joints let
  // the body turn; rotation is frozen by SetFixedRotation.
  line.Initialize(m_ground, solved, ToSolver(at.at), frozen == FreezeX ? b2Vec2(0, 1) : b2Vec2(1, 0));
  bool isPinned = frozen == (FreezeX | FreezeY);
  body.m_solid->rail = m_world->CreateJoint(isPinned ? static_cast<b2JointDef*>(&pin) : &line);
}

// The solver moves nothing further than its longest way in one step. A longer move first jumps to just before the first
// obstacle, or to within reach of its goal.
Pose Solver::Leap(const Rigidbody& body, const Pose& from, const Pose& to) const {
  Vec2 way = to.at - from.at, direction = Unit(way);
  float length = Length(way), jump = length - kLongestGlide;
  if (jump <= 0) return from;
  for (Collider* own : m_physics.m_colliders) {
    if (!own->m_solid || own->m_solid->on != body.m_solid->body) continue;
    float free = m_physics.WayToObstacle(*own, direction, length);
    // Each collider can only shorten the jump, so the nearest obstacle decides. If the longest
    // glide were 2, a move of 10 would jump 8, or 4.9 with an obstacle after 5. The rest is left
    // to the step, which meets the obstacle.
    if (free < length) jump = Clamp(free - 0.1f, 0, jump);
  }
  return {from.at + direction * jump, from.angle};
}

// ---- After a step

static int DepthOf(const SceneObject& object) { return object.Parent() ? 1 + DepthOf(*object.Parent()) : 0; }

void Solver::ReadBack(float seconds) {
  std::vector<std::pair<int, Rigidbody*>> outerFirst;  // writing to a parent moves what is below
  for (Rigidbody* body : m_bodies)
    if (body->m_solid && body->m_solid->body->GetType() != b2_staticBody)
      outerFirst.push_back({DepthOf(body->object()), body});
  // Stable, so that bodies of equal depth keep their order from run to run.
  StableSort(outerFirst, [](auto& a, auto& b) { return a.first < b.first; });

  for (auto [depth, body] : outerFirst) {
    SolidBody& solid = *body->m_solid;
    b2Body& solved = *solid.body;
    Pose pose{FromSolver(solved.GetPosition()), solved.GetAngle()};
    bool arrives = solid.isDriven && body->IsKinematic();  // exactly
    if (arrives || !IsSound(pose)) {
      // A driven kinematic body takes its goal itself, free of rounding. A result that isn't
      // finite goes back to the last place and loses its speed.
      pose = arrives ? solid.target : solid.last;
      solved.SetTransform(ToSolver(pose.at), pose.angle);
      if (!arrives) solved.SetLinearVelocity({0, 0}), solved.SetAngularVelocity(0);
    }
    const Vec2 held = solid.last.at + solid.ride * seconds;
    const bool isHeld = solid.rail || !Same(solid.ride, {});
    if (isHeld && body->m_constraints & FreezeX) pose.at.x = held.x;
    if (isHeld && body->m_constraints & FreezeY) pose.at.y = held.y;
    Pose seen = Pose::Of(body->object().Flat());
    // Compares with the solver's own last result as well as the object's place, which a parent
    // written earlier in this loop may have moved.
    bool hasMoved = !(pose == solid.solved) || !(seen == solid.last);
    if (hasMoved && !(pose == seen)) pose.PutOn(body->object());
    solid.solved = pose;
    // Read again instead of taking pose: a difference from rounding in the transform would look
    // like a script's write in the next step.
    solid.last = Pose::Of(body->object().Flat());
    if (solid.isDriven) continue;  // its own speed comes back
    // Must precede the reading of the speeds, or the ride would be kept as the body's own and
    // added again.
    GetOff(*body);
    body->m_velocity = FromSolver(solved.GetLinearVelocity());
    body->m_angularVelocity = solved.GetAngularVelocity() / kRadians;
  }
}
