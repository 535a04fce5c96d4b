// A drag object's body and what it touches.
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidbodyState.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

void DragObjectBase::FreezeRigidbody(bool doFreeze, bool freezeRotationOnly) {
  if (!doFreeze) {
    ResetRigidbody();
    m_care.BodyFreed();
  } else if (rigidbody) {
    rigidbody->SetConstraints(freezeRotationOnly ? FreezeRotation : FreezeAll);
    rigidbody->SetGravityScale(0);
  }
}

void DragObjectBase::ResetRigidbody() {
  if (!initialRigidbodyState) return;
  if (!rigidbody) rigidbody = object().Add<Rigidbody>();
  initialRigidbodyState->SetRigidbodyInPlace(*rigidbody);
}

bool DragObjectBase::IsFrozen() const {
  return rigidbody && initialRigidbodyState && rigidbody->Constraints() != initialRigidbodyState->constraints;
}

void DragObjectBase::SetRigidbodySimulated(bool simulated) {
  if (!rigidbody) return;
  rigidbody->SetSimulated(simulated);
  if (collider) collider->SetEnabled(simulated);
}

void DragObjectBase::SetObjectPhysicsActive(bool active) {
  SetRigidbodySimulated(active);
  FreezeRigidbody(!active, false);
}

void DragObjectBase::RemoveAngularForces() {
  if (!rigidbody) return;
  rigidbody->SetInertia(100);
  rigidbody->SetAngularVelocity(0);
  rigidbody->SetVelocity({});
}

void DragObjectBase::DestroyRigidbody() {
  if (rigidbody) DestroyNow(rigidbody);
}

// ---- Contacts. One that is heard keeps others silent for a moment.

void DragObjectBase::ReadyToCollideLater() {
  constexpr float pause = 0.75f;
  TheTweens.Call(pause, {this, [this] { m_readyToCollide = true; }});
}

void DragObjectBase::ContactBegin(const Contact& contact) {
  if (!m_readyToCollide || !contact.other) return;
  int layer = contact.other->object().Layer();
  if (layer == LayerName("Surface")) {
    OnSurfaceCollision(*contact.other);
    GameEventManager::AddGameEvent<GameEvent_ObjectSurfaceCollision>({.LevelObject = this, .Collision = &contact});
  }
  if (dropType == DropType::Physics && isDropping) DropCompleted();
  if (m_care.HoldsStill() && layer == LayerName("Object")) FreezeRigidbody(false, false);
  if (objectSFX && DoCollisionSFX()) objectSFX->Collide();
  m_readyToCollide = false;
  ReadyToCollideLater();
}

// What held a trembling body between others may be gone.
void DragObjectBase::ContactEnd(const Contact&) {
  if (m_care.HoldsStill() && !Placed()) FreezeRigidbody(false, false);
}

void DragObjectBase::TouchGround() {
  if (std::exchange(m_readyToCollide, false) && objectSFX) objectSFX->Collide();
}
