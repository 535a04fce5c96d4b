/*
 * Ties a surface to the body on this object by a joint, which SetState switches on for a pull and
 * off afterwards. Each physics step hangs the listed objects below the surface or beside it,
 * depending on where they lie. If returnTime is set, the places before a pull are kept in
 * m_pulled, and a tween brings things back to them after it.
 */
#include "game/behaviours/bodies/PhysicsSurfaceTopdown.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RelativeJoint.h"
#include "engine/physics/Rigidbody.h"
#include "game/behaviours/bodies/RelativeRigidbody.h"
#include "game/objects/DragObject.h"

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
  // Nothing has been remembered yet, so this merely switches the joint and the riding along off.
  SetState(false);
}

void PhysicsSurfaceTopdown::SetState(bool pulls) {
  // Comes before the joint is switched on, so that the places are those from before the pull.
  if (returnTime > 0) pulls ? RememberPlaces() : GiveBack();
  if (relativeJoint) relativeJoint->SetEnabled(pulls);
  if (relative) relative->SetRelative(pulls);
}

void PhysicsSurfaceTopdown::RememberPlaces() {
  // Otherwise a place halfway back would become the new home.
  if (!m_pulled.empty()) return;  // it hasn't come back from the last pull
  m_pulled.push_back({&surface->object(), surface->object().LocalPosition()});
  for (SceneObject* lying : surfaceObjects)
    if (lying && lying->Parent() == &surface->object()) m_pulled.push_back({lying, lying->LocalPosition()});
}

// What the player has taken or put elsewhere meanwhile is left alone.
void PhysicsSurfaceTopdown::GiveBack() {
  if (m_pulled.empty()) return;
  // The way back starts where the pull has left things, measured below their present parents.
  for (Pulled& pulled : m_pulled)
    if (pulled.object) pulled.from = pulled.object->LocalPosition();
  auto comeBack = [this](float part, float) {
    for (Pulled& pulled : m_pulled) {
      if (!pulled.object) continue;
      const auto* thing = pulled.object->Get<DragObject>();
      const bool isTaken = thing && (thing->isBeingHeld || thing->Placed() || thing->IsSnapping());
      // Forgotten for the rest of the way, so that a thing let go again isn't caught up by the
      // tween. The test of the parent is for drag objects alone: the surface doesn't lie below
      // itself and would fail it.
      if (isTaken || (thing && pulled.object->Parent() != &surface->object())) pulled.object = nullptr;
      if (!pulled.object) continue;
      // From x = 6 to a home at x = 2, a quarter of the way gives 5.
      pulled.object->SetLocalPosition(Lerp(pulled.from, pulled.home, part));
      // Speed left over from the pull would carry the body away from the path.
      if (auto* body = pulled.object->Get<Rigidbody>()) body->SetVelocity({});
    }
  };
  // From here on RememberPlaces can take down new places.
  auto allIsBack = [this] { m_pulled.clear(); };
  TheTweens.Value(
      0, 1, returnTime,
      {.ease = Ease::InOutSine, .onStep = {this, comeBack}, .onComplete = {this, allIsBack}, .on = &object()});
}

bool PhysicsSurfaceTopdown::ObjectIsOnSurface(const SceneObject& surfaceObject) const {
  return surface && surface->Contains(surfaceObject.Position().xy());
}

void PhysicsSurfaceTopdown::PhysicsStep() {
  if (!surface || !forceBody) return;
  for (SceneObject* lying : surfaceObjects) {
    if (!lying) continue;
    // Off the surface, a thing becomes its sibling and no longer moves along with it.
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
    // The push is equally strong at any distance, as only the direction is taken from the way
    // here. A negative force drives things apart from this object.
    if (body) body->AddImpulse(Unit((object().Position() - lying->Position()).xy()) * force);
  }
}
