/*
 * Makes a dragged thing nest in its target, and passes its being placed on to the ring child
 * there.
 */
#include "game/mechanics/dance/children/ParentToTarget.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RadialChild.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ParentToTarget)

void ParentToTarget::Created() {
  if (auto* thing = object().Get<DragObject>()) thing->nestInsideTarget = true;
}

void ParentToTarget::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(this, &ParentToTarget::ObjectPlaced);
}

void ParentToTarget::ObjectPlaced(DragObject& thing) {
  // Only the first target is looked at. If it is empty or has no RadialChild, nothing more is
  // placed.
  if (thing.targets->empty() || !thing.targets[0]) return;
  if (auto* child = thing.targets[0]->object().Get<RadialChild>()) child->SetPlaced(true);
}
