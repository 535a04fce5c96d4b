#include "game/objects/GenericLevelObjects.h"

#include <algorithm>

#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(GenericLevelObjects)

void GenericLevelObjects::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &GenericLevelObjects::ObjectPlaced);
}

void GenericLevelObjects::Started() {
  SetObjects(levelObjects);
  RegisterObjectController();
}

void GenericLevelObjects::ObjectPlaced(GameEventData& data) {
  if (!data.LevelObject || !Helpers::Contains(levelObjects, data.LevelObject)) return;
  bool areAllPlaced = std::all_of(levelObjects.begin(), levelObjects.end(),
                                  [](const Ref<LevelObject>& object) { return object && object->Placed(); });
  SetSolved(areAllPlaced);
  if (areAllPlaced) GameEventManager::AddGameEvent<GameEvent_ObjectControllerSolved>({.ObjectController = this});
}
