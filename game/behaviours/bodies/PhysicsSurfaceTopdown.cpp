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
  for (SceneObject* lying : surfaceObjects) {
    if (!lying) continue;
    SceneObject* parent = ObjectIsOnSurface(*lying) ? &surface->object() : surface->object().Parent();
    if (lying->Parent() != parent) lying->SetParent(parent);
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
