#include "game/levels/dressing_table/MirrorCandleController.h"

#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(MirrorCandleController)

void MirrorCandleController::Enabled() {
  Draggables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(Candle, this, &MirrorCandleController::LightChanged);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(Door, this, &MirrorCandleController::LightChanged);
}

bool MirrorCandleController::CheckSolved() {
  return !(Candle && Candle->IsLit()) && (!Door || Door->Placed()) && Draggables::CheckSolved();
}
