#include "game/behaviours/bodies/PhysicsSurfaceTopdown.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RelativeJoint.h"
#include "engine/physics/Rigidbody.h"
#include "game/behaviours/bodies/RelativeRigidbody.h"

REGISTER_COMPONENT(PhysicsSurfaceTopdown)

void PhysicsSurfaceTopdown::Started() {
  forceBody = object().Get<Rigidbody>();
  relative = object().Get<RelativeRigidbody>();
  if (!surface || !forceBody)
    return LogWarning("A surface or force body has not been assigned and this component will not work.");
  relativeJoint = surface->object().Add<RelativeJoint>();
  relativeJoint->connectedBody = forceBody;
  relativeJoint->maxForce = forceMagnitude;
  relativeJoint->maxTorque = 100;
  relativeJoint->correctionScale = 0;
  SetState(false);
}

void PhysicsSurfaceTopdown::SetState(bool pulls) {
  if (relativeJoint) relativeJoint->SetEnabled(pulls);
  if (relative) relative->SetRelative(pulls);
}

bool PhysicsSurfaceTopdown::ObjectIsOnSurface(const SceneObject& surfaceObject) const {
  return surface && surface->Contains(surfaceObject.Position().xy());
}

void PhysicsSurfaceTopdown::PhysicsStep() {
  if (!surface || !forceBody) return;
  CarryAlong();
  for (SceneObject* lying : surfaceObjects) {
    if (!lying) continue;
    SceneObject* parent = ObjectIsOnSurface(*lying) ? &surface->object() : surface->object().Parent();
    if (lying->Parent() != parent) lying->SetParent(parent);
  }
  m_placeBefore = surface->object().Flat();
  m_rotationBefore = surface->object().Rotation();
}

void PhysicsSurfaceTopdown::Update() { CarryAlong(); }

// What has a body of its own stays behind when physics moves the surface, though it lies below it in the tree.
void PhysicsSurfaceTopdown::CarryAlong() {
  if (!m_placeBefore || !surface) return;
  const SceneObject& cloth = surface->object();
  const Affine moved = cloth.Flat() * m_placeBefore->Inverse();
  const bool hasMoved = !Same(cloth.Flat(), *m_placeBefore);
  m_placeBefore.reset();
  for (SceneObject* lying : surfaceObjects) {
    auto* body = hasMoved && lying && lying->IsIn(cloth) ? lying->Get<Rigidbody>() : nullptr;
    if (!body || !body->IsLive()) continue;
    lying->SetPosition(Vec3(moved(lying->Position().xy()), lying->Position().z));
    lying->SetRotation(lying->Rotation() + cloth.Rotation() - m_rotationBefore);
  }
}

void PhysicsSurfaceTopdown::PositionForceBody(Vec2 point) {
  if (forceBody) forceBody->object().SetPosition(point);
}

void PhysicsSurfaceTopdown::ApplyForce(float force) {
  for (SceneObject* lying : surfaceObjects) {
    auto* body = lying && ObjectIsOnSurface(*lying) ? lying->Get<Rigidbody>() : nullptr;
    if (body) body->AddImpulse(Unit((object().Position() - lying->Position()).xy()) * force);
  }
}
