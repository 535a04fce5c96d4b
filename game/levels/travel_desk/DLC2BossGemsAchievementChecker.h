#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// Where one chooses what to look into, the glass lies over what isn't among it.
class DLC2BossGemsAchievementChecker : public FeatChecker<GameEvent_ObjectControllerSolved> {
 public:
  int achievementSolutionId = 3;
  std::string hubControllerName = "Hub";
  SETTINGS(FeatChecker, achievementSolutionId, hubControllerName)

 protected:
  bool IsDone(const GameEventData& data) override;
};
