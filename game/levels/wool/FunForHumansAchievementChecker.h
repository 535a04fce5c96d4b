#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// The cat's toy is kept moving.
class FunForHumansAchievementChecker : public FeatChecker<GameEvent_ObjectIsMoving> {
 public:
  std::string toyName;
  int numSecondsForAchievement = 20;
  float jitterTolerance = 0.5f;  // seconds in which it may rest
  SETTINGS(FeatChecker, toyName, numSecondsForAchievement, jitterTolerance)

 protected:
  bool IsDone(const GameEventData& data) override;

 private:
  double m_movementStartTime = 0, m_mostRecentMoveTime = 0;
};
