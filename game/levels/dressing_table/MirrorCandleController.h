#pragma once
#include "game/mechanics/fire/Candle.h"
#include "game/objects/Draggables.h"

// In order once the mirror is where it should be, and no light dazzles anybody: neither the candle before it, nor what
// comes in by a door that is seen in it.
class MirrorCandleController : public Draggables {
 public:
  Ref<::Candle> Candle;
  Ref<LevelObject> Door;  // placed once it is shut
  SETTINGS(Draggables, Candle, Door)

  bool CheckSolved() override;

 protected:
  void Enabled() override;

 private:
  void LightChanged(LevelObject&) { UpdateSolvedCondition(); }
};
