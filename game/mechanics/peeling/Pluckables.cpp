#include "game/mechanics/peeling/Pluckables.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/PluckObject.h"

REGISTER_COMPONENT(Pluckables)

void Pluckables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced, GameEvent_ObjectUnplaced>(pluckObjects, this,
                                                                                  &Pluckables::PluckableStateUpdated);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete>(pluckObjects, this, &Pluckables::PluckEnded);
}

void Pluckables::Started() {
  SetObjects(pluckObjects);
  RegisterObjectController();
}

void Pluckables::SetNewPluckObjects(std::vector<Ref<LevelObject>> newObjects) {
  pluckObjects = std::move(newObjects);
  if (level) SetObjects(pluckObjects, true);
}

void Pluckables::AddPluckObject(PluckObject& pluckObj) { pluckObjects->push_back(&pluckObj); }
void Pluckables::RemovePluckObject(PluckObject& pluckObj) { std::erase(*pluckObjects, &pluckObj); }

void Pluckables::PluckableStateUpdated(LevelObject&) { Report(LevelObject::AreAllPlaced(pluckObjects)); }

void Pluckables::PluckEnded(PluckObject& pluckObj) {
  if (pluckObj.isValidPluckable || !pluckObj.plucked || !pluckObj.respawnOnIncorrect) return;
  for (const bool isValid : {true, false})  // the wrong ones last, or it would be solved in between
    for (const Ref<LevelObject>& object : std::vector(*pluckObjects)) {
      auto* plucked = object.As<PluckObject>();
      if (!plucked || plucked->isValidPluckable != isValid || (!regrowsAll && plucked != &pluckObj)) continue;
      if (plucked->plucked && !plucked->isBeingHeld && !plucked->isDropping) plucked->Respawn();
    }
}
