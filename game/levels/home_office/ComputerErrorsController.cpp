#include "game/levels/home_office/ComputerErrorsController.h"

#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/home_office/ComputerError.h"

REGISTER_COMPONENT(ComputerErrorsController)

void ComputerErrorsController::Started() {
  SetObjects(Errors, false, false);
  RegisterObjectController();
}

void ComputerErrorsController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(Errors, this, &ComputerErrorsController::Dismissed);
}

void ComputerErrorsController::Dismissed(LevelObject&) {
  const bool areAllShut = LevelObject::AreAllPlaced(Errors);
  if (areAllShut) {
    if (CatDisplay) CatDisplay->SetActive(false);
    SoundFX::Play(ErrorsDismissedSFX);
  }
  Report(areAllShut, Dependencies::Ignored);
}
