#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// Nothing is left in any glass.
class DLC2EmptyWaterGlassesAchievementChecker : public FeatChecker<GameEvent_ObjectDropped> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
