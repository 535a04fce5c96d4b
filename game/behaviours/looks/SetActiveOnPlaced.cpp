#include "game/behaviours/looks/SetActiveOnPlaced.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(SetActiveOnPlaced)

// It also listens while its object is inactive.
void SetActiveOnPlaced::Created() {
  GameEventManager::AddEventListener<GameEvent_ObjectPlaced>(this, &SetActiveOnPlaced::PlacedChanged);
  GameEventManager::AddEventListener<GameEvent_ObjectUnplaced>(this, &SetActiveOnPlaced::PlacedChanged);
}

void SetActiveOnPlaced::Started() {
  if (levelObjToReference) object().SetActive(levelObjToReference->Placed());
}

void SetActiveOnPlaced::PlacedChanged(GameEventData& data) {
  if (levelObjToReference && data.LevelObject == levelObjToReference) object().SetActive(levelObjToReference->Placed());
}
