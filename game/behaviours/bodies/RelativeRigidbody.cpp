/*
 * Moves a body on each physics step to a stored distance and angle from another object. These are
 * measured at the start, when the object snaps or is placed, and when the hand lets go.
 */
#include "game/behaviours/bodies/RelativeRigidbody.h"

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(RelativeRigidbody)

void RelativeRigidbody::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectSnapped, GameEvent_ObjectPlacedComplete>(
      this, &RelativeRigidbody::CameToRest);
}

void RelativeRigidbody::Started() {
  m_rigidbody = object().Get<Rigidbody>();
  SetRelativeTransforms();
}

void RelativeRigidbody::SetRelativeTransforms() {
  if (!relativeTo) return;
  // Measured in world axes: if the other object turns, the body doesn't swing round it.
  m_relativePos = (object().Position() - relativeTo->Position()).xy();
  m_relativeRot = object().Rotation() - relativeTo->Rotation();
}

void RelativeRigidbody::PhysicsStep() {
  if (!relative || !relativeTo || !m_rigidbody) return;
  const auto* levelObject = object().Get<LevelObject>();
  // The layer that tells of holding is read where the collider is, which may be on another object
  // than the body.
  const SceneObject& touched = levelObject && levelObject->collider ? levelObject->collider->object() : object();
  bool isHeld = touched.Layer() == LayerName("IsBeingHeld");
  // The first step after release measures anew before it moves anything; with the old distance the
  // body would jump back to where it was picked up.
  if (!isHeld && m_isBeingInteracted) SetRelativeTransforms();
  m_isBeingInteracted = isHeld;
  if (isHeld) return;
  if (position) m_rigidbody->MovePosition(relativeTo->Position().xy() + m_relativePos);
  // The equivalent angle nearest to its own, so that it never turns the long way round.
  float now = object().Rotation();
  // From 350 towards 10 degrees the turn is 20, so the body is sent to 370 and not back through
  // 340 degrees.
  if (rotation) m_rigidbody->MoveRotation(now + ShorterTurn(now, relativeTo->Rotation() + m_relativeRot));
}
