#include "game/mechanics/storage/AnimScrubbables.h"

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(AnimScrubbables)

void AnimScrubbables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced, GameEvent_ObjectUnplaced>(
      scrubObjects, this, &AnimScrubbables::UpdateSolvedCondition);
}

void AnimScrubbables::Started() {
  SetObjects(scrubObjects);
  RegisterObjectController();
}

void AnimScrubbables::UpdateSolvedCondition(LevelObject&) {
  Report(LevelObject::AreAllPlaced(scrubObjects), Dependencies::Ignored);
}
