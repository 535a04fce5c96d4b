/*
 * Stops the body in Started, by freezing it or by taking it out of the simulation, and undoes the
 * same when the level's arrival is announced. wakeType has to stay the same in between.
 */
#include "game/behaviours/bodies/RigidbodyWake.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Rigidbody.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(RigidbodyWake)

void RigidbodyWake::Created() {
  GameEventManager::AddEventListener<GameEvent_LevelTransitionInComplete>(this, &RigidbodyWake::OnWakeEvent);
}

void RigidbodyWake::Started() {
  m_rigidbody = object().Get<Rigidbody>();
  if (!m_rigidbody) return;
  // Read before freezing, or waking would restore the freeze.
  m_initialConstraints = m_rigidbody->Constraints();
  if (wakeType == WakeType::Simulation) m_rigidbody->SetSimulated(false);
  else m_rigidbody->SetConstraints(FreezeAll);
}

void RigidbodyWake::OnWakeEvent(GameEventData&) {
  if (!m_rigidbody) return;
  if (wakeType == WakeType::Simulation) m_rigidbody->SetSimulated(true);
  else m_rigidbody->SetConstraints(m_initialConstraints);
}
