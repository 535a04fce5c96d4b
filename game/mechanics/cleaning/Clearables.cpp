#include "game/mechanics/cleaning/Clearables.h"

#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(Clearables)

void Clearables::Started() {
  SetObjects(ClearableObjects, false, false);
  RegisterObjectController();
}

void Clearables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(ClearableObjects, this, &Clearables::UpdateSolvedCondition);
}

void Clearables::AddClearableObject(LevelObject& mark) {
  ClearableObjects.push_back(&mark);
  SetSolved(false);
}

void Clearables::UpdateSolvedCondition(LevelObject&) {
  const bool areEnough = static_cast<int>(ClearableObjects.size()) >= MinNumClearables;
  Report(areEnough && LevelObject::AreAllPlaced(ClearableObjects), Dependencies::Ignored);
}
