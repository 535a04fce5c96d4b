// Joints and water.
#include <box2d/box2d.h>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Liquid.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RelativeJoint.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Solver.h"
#include "engine/physics/SolverParts.h"

REGISTER_COMPONENT(RelativeJoint)
REGISTER_COMPONENT(Liquid)

// ---- Joints

void Solver::Disconnect(RelativeJoint& joint) {
  SolidJoint* solid = std::exchange(joint.m_solid, nullptr);
  // A joint that was never connected passes through harmlessly, so callers needn't check.
  if (solid) m_world->DestroyJoint(solid->joint);
  delete solid;
}

void Solver::Remove(RelativeJoint& joint) {
  Disconnect(joint);
  std::erase(m_joints, &joint);
}

void Solver::Connect(RelativeJoint& joint) {
  const Rigidbody *carrying = Rigidbody::Carrying(joint.object()), *connected = joint.connectedBody;
  b2Body* own = carrying && carrying->m_solid ? carrying->m_solid->body : nullptr;
  // Without a connected body the joint holds to the ground. A connected body that isn't in the
  // solver gives null, and the joint waits until it is.
  b2Body* other = !connected ? m_ground : connected->m_solid ? connected->m_solid->body : nullptr;
  // Either end may have been made anew or exchanged since the last step.
  if (joint.m_solid && (joint.m_solid->own != own || joint.m_solid->other != other)) Disconnect(joint);
  if (!own || !other || own == other) return;
  if (!joint.m_solid) {
    b2MotorJointDef motor;
    // Takes the present distance and angle between the two as the ones to keep.
    motor.Initialize(other, own);
    auto* made = static_cast<b2MotorJoint*>(m_world->CreateJoint(&motor));
    joint.m_solid = new SolidJoint{made, own, other, motor.angularOffset};
  }
  b2MotorJoint& motor = *joint.m_solid->joint;
  // Written every step, so changes to the joint's plain fields take effect without a setter. Box2D
  // asserts that these limits aren't negative and that the correction factor lies from 0 to 1.
  motor.SetMaxForce(std::max(Sound(joint.maxForce), 0.0f));
  motor.SetMaxTorque(std::max(Sound(joint.maxTorque), 0.0f));
  motor.SetCorrectionFactor(Clamp01(Sound(joint.correctionScale)));
  // The setting is in degrees and counts from the starting angle: 0.5 radians at the start and 90
  // degrees make about 2.07.
  motor.SetAngularOffset(joint.m_solid->angleAtStart + Sound(joint.angularOffset) * kPi / 180);
}

void RelativeJoint::Enabled() {
  if (Physics::Exists()) Physics::Get().m_solver->Add(*this);
}
void RelativeJoint::Disabled() {
  if (Physics::Exists()) Physics::Get().m_solver->Remove(*this);
}

// ---- Water

void Solver::Lift(const Liquid& zone) {
  const Collider* area = zone.object().Get<Collider>();
  if (!area || !area->IsLive()) return;
  const Rect box = area->WorldBounds().Flat();
  // The level is given in the zone's own space and can't rise above the top of its collider's
  // bounds.
  const float surface = std::min(box.max.y, zone.object().Flat()({0, zone.surfaceLevel}).y);
  m_physics.m_tree.Visit(box, [&](Collider& collider) {
    Rigidbody* body = collider.Body();
    if (!collider.m_solid || !body || !m_physics.MayTouch(*area, collider)) return;
    b2Body& solved = *collider.m_solid->on;
    if (solved.GetType() != b2_dynamicBody) return;
    for (const Hull& hull : collider.WorldShape()) {
      // Keeps what lies below the surface, then what lies between the left and right sides of the
      // box.
      std::vector<Vec2> wet = CutAlong(hull.Outline(), {0, 1}, surface);
      wet = CutAlong(CutAlong(wet, {1, 0}, box.max.x), {-1, 0}, -box.min.x);
      AreaMass water = MassOf(wet);
      if (water.area <= 0) continue;
      // The weight of the displaced water, turned upwards: density 2 and area 0.5 under 9.81 give
      // 9.81.
      b2Vec2 lift = -zone.density * water.area * m_world->GetGravity();
      // Acts at the middle of the wet part, so a tilted body is turned as well as lifted.
      solved.ApplyForce(lift, {water.centre.x, water.centre.y}, true);
      solved.ApplyForceToCenter(-zone.linearDrag * water.area * solved.GetLinearVelocity(), true);
      // Scaled by the inertia, so that large and small bodies lose their spin alike; the linear
      // drag above slows heavy bodies less.
      solved.ApplyTorque(-zone.angularDrag * water.area * solved.GetInertia() * solved.GetAngularVelocity(), true);
    }
  });
}

void Liquid::Enabled() {
  if (Physics::Exists()) Physics::Get().m_solver->Add(*this);
}
void Liquid::Disabled() {
  if (Physics::Exists()) Physics::Get().m_solver->Remove(*this);
}
