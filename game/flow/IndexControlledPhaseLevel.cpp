#include "game/flow/IndexControlledPhaseLevel.h"

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(IndexControlledPhaseLevel)

void IndexControlledPhaseLevel::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this, &IndexControlledPhaseLevel::IndexUpdated);
  PhasedLevel::Enabled();
}

void IndexControlledPhaseLevel::IndexUpdated(GameEventData& data) {
  if (data.LevelObject && data.LevelObject == indexedObject) MoveToSection(data.Index);
}
