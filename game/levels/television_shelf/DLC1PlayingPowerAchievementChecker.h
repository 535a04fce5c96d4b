#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// The little console is on, and played with.
class DLC1PlayingPowerAchievementChecker : public FeatChecker<GameEvent_ObjectClicked> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
