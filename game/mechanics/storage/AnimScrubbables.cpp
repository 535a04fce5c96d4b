#include "game/mechanics/storage/AnimScrubbables.h"

#include <algorithm>

#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(AnimScrubbables)

void AnimScrubbables::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced, GameEvent_ObjectUnplaced>(
      this, &AnimScrubbables::UpdateSolvedCondition);
}

void AnimScrubbables::Started() {
  SetObjects(scrubObjects);
  RegisterObjectController();
}

void AnimScrubbables::UpdateSolvedCondition(GameEventData& data) {
  if (!data.LevelObject || !Helpers::Contains(scrubObjects, data.LevelObject)) return;
  const bool areAllPlaced = std::all_of(scrubObjects.begin(), scrubObjects.end(),
                                        [](const LevelObject* object) { return object && object->Placed(); });
  SetSolved(areAllPlaced);
  if (areAllPlaced) GameEventManager::AddGameEvent<GameEvent_ObjectControllerSolved>({.ObjectController = this});
}
