#pragma once
#include "game/mechanics/piles/DraggablesStacked.h"
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// All tins stand in one tower.
class DLC1AltitudeAchievementChecker : public FeatChecker<GameEvent_ControllerCountChanged> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
