#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// At least one letter of each name is batted away.
class CreditsAchievementChecker : public FeatChecker<GameEvent_ObjectPlaced> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
