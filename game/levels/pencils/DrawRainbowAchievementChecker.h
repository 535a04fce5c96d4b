#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// All lie side by side in this order, or the other way round.
class DrawRainbowAchievementChecker : public FeatChecker<GameEvent_ObjectPlaced> {
 public:
  std::vector<std::string> CrayonNames;
  SETTINGS(FeatChecker, CrayonNames)

 protected:
  bool IsDone(const GameEventData& data) override;
};
