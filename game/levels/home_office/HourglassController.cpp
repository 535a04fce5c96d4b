#include "game/levels/home_office/HourglassController.h"

#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/levels/home_office/Hourglass.h"

REGISTER_COMPONENT(HourglassController)

void HourglassController::Started() { SetObjects(Hourglasses, false, false); }

void HourglassController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(Hourglasses, this, &HourglassController::TurnedOver);
}

void HourglassController::TurnedOver(LevelObject& hourglass) {
  Report(LevelObject::AreAllPlaced(Hourglasses), Dependencies::Ignored);
  constexpr float kMoment = 1;
  if (IsSolved)
    TheTweens.Call(kMoment, {this, [this, turned = Ref(&hourglass)] { SetSolved(turned && turned->Placed()); }});
}
