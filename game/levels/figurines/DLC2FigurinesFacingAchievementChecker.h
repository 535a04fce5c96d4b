#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// The first puzzle of groups is solved, whatever else there is in the level.
class DLC2FigurinesFacingAchievementChecker : public FeatChecker<GameEvent_ObjectControllerSolved> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
