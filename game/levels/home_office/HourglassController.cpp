#include "game/levels/home_office/HourglassController.h"

#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/levels/home_office/Hourglass.h"

REGISTER_COMPONENT(HourglassController)

void HourglassController::Started() { SetObjects(Hourglasses, false, false); }

void HourglassController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(Hourglasses, this, &HourglassController::Turned);
}

void HourglassController::Turned(LevelObject& hourglass) {
  Report(LevelObject::AreAllPlaced(Hourglasses), Dependencies::Ignored);
  if (!IsSolved) return;
  constexpr float remembers = 1;  // second
  const Ref<LevelObject> turned = &hourglass;
  TheTweens.Call(remembers, {this, [this, turned] { SetSolved(turned && turned->Placed()); }});
}
