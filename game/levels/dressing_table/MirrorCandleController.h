#pragma once
#include "game/mechanics/fire/Candle.h"
#include "game/objects/Draggables.h"

// In order once the mirror is where it should be and no candle dazzles whoever looks into it.
class MirrorCandleController : public Draggables {
 public:
  Ref<::Candle> Candle;
  SETTINGS(Draggables, Candle)

  bool CheckSolved() override;

 protected:
  void Enabled() override;

 private:
  void CandleChanged(::Candle&) { UpdateSolvedCondition(); }
};
