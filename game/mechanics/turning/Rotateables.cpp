#include "game/mechanics/turning/Rotateables.h"

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(Rotateables)

void Rotateables::Started() {
  SetObjects(rotateObjects);
  RegisterObjectController();
}

void Rotateables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(rotateObjects, this, &Rotateables::UpdateSolvedCondition);
}

void Rotateables::UpdateSolvedCondition(LevelObject&) { Report(LevelObject::AreAllPlaced(rotateObjects)); }
