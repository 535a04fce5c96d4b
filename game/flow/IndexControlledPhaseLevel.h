#pragma once
#include "game/flow/PhasedLevel.h"

// A phased level whose phase follows the state index of one object.
class IndexControlledPhaseLevel : public PhasedLevel {
 public:
  Ref<LevelObject> indexedObject;
  SETTINGS(PhasedLevel, indexedObject)

 protected:
  void Enabled() override;

 private:
  void IndexUpdated(LevelObject&, GameEventData& data);
};
