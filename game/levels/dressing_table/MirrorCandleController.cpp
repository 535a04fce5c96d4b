#include "game/levels/dressing_table/MirrorCandleController.h"

#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(MirrorCandleController)

void MirrorCandleController::Enabled() {
  Draggables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(Candle, this, &MirrorCandleController::CandleChanged);
}

bool MirrorCandleController::CheckSolved() { return !(Candle && Candle->IsLit()) && Draggables::CheckSolved(); }
