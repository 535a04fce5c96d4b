#include "game/mechanics/storage/AnimScrubbables.h"

#include <algorithm>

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
  Report(std::all_of(scrubObjects.begin(), scrubObjects.end(),
                     [](const LevelObject* object) { return object && object->Placed(); }),
         Dependencies::Ignored);
}
