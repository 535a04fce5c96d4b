#include "game/levels/home_office/HourglassController.h"

#include "game/events/GameEventManager.h"
#include "game/levels/home_office/Hourglass.h"

REGISTER_COMPONENT(HourglassController)

void HourglassController::Started() { SetObjects(Hourglasses, false, false); }

void HourglassController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(Hourglasses, this, &HourglassController::Turned);
  GameEventManager::ListenToOwn<GameEvent_ObjectUnplaced>(Hourglasses, this, &HourglassController::Turned);
}

void HourglassController::Turned(LevelObject&) {
  Report(LevelObject::AreAllPlaced(Hourglasses), Dependencies::Ignored);
}
