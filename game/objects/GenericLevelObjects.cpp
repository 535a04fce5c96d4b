#include "game/objects/GenericLevelObjects.h"

#include <algorithm>

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(GenericLevelObjects)

void GenericLevelObjects::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(levelObjects, this, &GenericLevelObjects::ObjectPlaced);
}

void GenericLevelObjects::Started() {
  SetObjects(levelObjects);
  RegisterObjectController();
}

void GenericLevelObjects::ObjectPlaced(LevelObject&) {
  Report(std::all_of(levelObjects.begin(), levelObjects.end(),
                     [](const LevelObject* object) { return object && object->Placed(); }),
         Dependencies::Ignored);
}
