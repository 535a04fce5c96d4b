/*
 * Switches the simulation of a body on and off along with the level's transitions. Started finds
 * or adds the body and sets its first state; after that the events of its own level do the
 * switching.
 */
#include "game/behaviours/bodies/PolygonColliderTransitionOptimizer.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Rigidbody.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(PolygonColliderTransitionOptimizer)

using Optimizer = PolygonColliderTransitionOptimizer;

void Optimizer::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &Optimizer::LevelHasArrived);
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &Optimizer::LevelLeaves);
}

void Optimizer::Started() {
  rigidbody = object().Get<Rigidbody>();
  if (!rigidbody) {
    rigidbody = object().Add<Rigidbody>();
    // Kinematic, so that gravity and pushes don't move an object that had no body before.
    rigidbody->SetBodyType(BodyType::Kinematic);
  }
  const LevelInterface* level = LevelInterface::Active();
  // Without an active level there is no arrival to wait for.
  ActivateSimulation(!level || level->interactable());
}

void Optimizer::ActivateSimulation(bool active) {
  if (rigidbody) rigidbody->SetSimulated(active);
}
