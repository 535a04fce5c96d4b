#include "game/flow/IndexControlledPhaseLevel.h"

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(IndexControlledPhaseLevel)

void IndexControlledPhaseLevel::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(indexedObject, this,
                                                             &IndexControlledPhaseLevel::IndexUpdated);
  PhasedLevel::Enabled();
}

void IndexControlledPhaseLevel::IndexUpdated(LevelObject&, GameEventData& data) { MoveToSection(data.Index); }
