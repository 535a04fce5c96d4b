#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// All figurines look at each other, though anything before their noses would do.
class DLC2FigurinesFacingAchievementChecker : public FeatChecker<GameEvent_ObjectControllerSolved> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
