/*
 * Copies a body's settings into plain values and writes them back, to the same body or another.
 * Writing goes through the body's Set functions. Restoring in place uses the same path, with a
 * copy whose position, rotation and speeds have been replaced first.
 */
#include "engine/physics/RigidbodyState.h"

// Centre, inertia and mass are read from the fields, since the getters may answer with values
// found from the colliders, and those would come back as fixed settings.
RigidbodyState::RigidbodyState(const Rigidbody& body)
    : angularDrag(body.AngularDrag()),
      angularVelocity(body.AngularVelocity()),
      bodyType(body.BodyType()),
      centerOfMass(body.m_centerOfMass),
      collisionDetectionMode(body.CollisionDetectionMode()),
      constraints(body.Constraints()),
      drag(body.Drag()),
      freezeRotation(body.FreezesRotation()),
      gravityScale(body.GravityScale()),
      inertia(body.m_inertia),
      interpolation(body.Interpolation()),
      isKinematic(body.IsKinematic()),
      mass(body.m_mass),
      position(body.Position()),
      rotation(body.Rotation()),
      sharedMaterial(body.SharedMaterial()),
      simulated(body.IsSimulated()),
      sleepMode(body.SleepMode()),
      useAutoMass(body.UsesAutoMass()),
      useFullKinematicContacts(body.UsesFullKinematicContacts()),
      velocity(body.Velocity()) {}

void RigidbodyState::SetRigidbody(Rigidbody& body) const {
  body.SetAngularDrag(angularDrag);
  body.SetAngularVelocity(angularVelocity);
  body.SetBodyType(bodyType);
  body.SetCenterOfMass(centerOfMass);
  body.SetCollisionDetectionMode(collisionDetectionMode);
  body.SetConstraints(constraints);
  body.SetDrag(drag);
  // Agrees with the constraints just set, as both were read from the same bits.
  body.SetFreezeRotation(freezeRotation);
  body.SetGravityScale(gravityScale);
  body.SetInertia(inertia);
  body.SetInterpolation(interpolation);
  body.SetKinematic(isKinematic);
  body.SetMass(mass);
  body.SetPosition(position);
  body.SetRotation(rotation);
  body.SetSharedMaterial(sharedMaterial);
  body.SetSimulated(simulated);
  body.SetSleepMode(sleepMode);
  body.SetUseAutoMass(useAutoMass);
  body.SetUseFullKinematicContacts(useFullKinematicContacts);
  body.SetVelocity(velocity);
}

void RigidbodyState::SetRigidbodyInPlace(Rigidbody& body) const {
  // Works on a copy, so that this state can still restore the old place later.
  RigidbodyState here = *this;
  here.position = body.Position();
  here.rotation = body.Rotation();
  here.velocity = {};
  here.angularVelocity = 0;
  here.SetRigidbody(body);
}
