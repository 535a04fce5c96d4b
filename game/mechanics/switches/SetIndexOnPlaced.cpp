#include "game/mechanics/switches/SetIndexOnPlaced.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(SetIndexOnPlaced)

void SetIndexOnPlaced::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(placedObject, this, &SetIndexOnPlaced::CheckPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectUnplaced>(placedObject, this, &SetIndexOnPlaced::CheckUnplaced);
}

void SetIndexOnPlaced::CheckPlaced(LevelObject&) {
  if (!indexedAttribute) return;
  indexedAttribute->SetIndex(setValue);
  indexedAttribute->LockIndex = lockOnPlaced;
}

void SetIndexOnPlaced::CheckUnplaced(LevelObject&) {
  if (indexedAttribute) indexedAttribute->LockIndex = false;
}
