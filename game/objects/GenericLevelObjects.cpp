#include "game/objects/GenericLevelObjects.h"

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(GenericLevelObjects)

void GenericLevelObjects::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(levelObjects, this, &GenericLevelObjects::Check);
  GameEventManager::ListenToOwn<GameEvent_ObjectUnplaced>(levelObjects, this, &GenericLevelObjects::Check);
}

void GenericLevelObjects::Started() {
  SetObjects(levelObjects);
  RegisterObjectController();
}

void GenericLevelObjects::Check(LevelObject&) {
  Report(LevelObject::AreAllPlaced(levelObjects), Dependencies::Ignored);
}
