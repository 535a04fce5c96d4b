#include "game/behaviours/looks/SetActiveOnPlaced.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(SetActiveOnPlaced)

// It also listens while its object is inactive.
void SetActiveOnPlaced::Created() {
  GameEventManager::AddEventListener<GameEvent_ObjectPlaced, GameEvent_ObjectUnplaced>(
      levelObjToReference, this, &SetActiveOnPlaced::PlacedChanged);
}

void SetActiveOnPlaced::Started() {
  if (levelObjToReference) PlacedChanged(*levelObjToReference);
}

void SetActiveOnPlaced::PlacedChanged(LevelObject& placed) {
  const bool isThere = placed.Placed() && (!place || place->Contains(placed.object().Position().xy()));
  object().SetActive(isThere != untilPlaced);
}
