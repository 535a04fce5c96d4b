#include "game/mechanics/peeling/Removables.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(Removables)

void Removables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(removableObjects, this, &Removables::UpdateSolvedCondition);
}

void Removables::Started() {
  SetObjects(removableObjects);
  RegisterObjectController();
}

void Removables::SetNewObjects(const std::vector<Ref<LevelObject>>& objects, bool clearAllLevelObjects) {
  removableObjects.clear();
  for (const Ref<LevelObject>& object : objects) removableObjects.push_back(object.As<RemovableObject>());
  SetObjects(objects, clearAllLevelObjects);
}

void Removables::UpdateSolvedCondition(LevelObject&) { Report(LevelObject::AreAllPlaced(removableObjects)); }
