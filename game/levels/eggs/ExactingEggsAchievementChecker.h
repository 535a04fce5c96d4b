#pragma once
#include <map>

#include "game/services/achievements/LevelSpecificAchievementChecker.h"

class Container;

// No egg got into one place after another more often than needed. Back where it was is no move.
class ExactingEggsAchievementChecker : public LevelSpecificAchievementChecker {
 public:
  int requirementForAchievement = 0;  // moves
  SETTINGS(LevelSpecificAchievementChecker, requirementForAchievement)

 protected:
  void AchievementSpecificSetup() override;
  void AchievementSpecificTeardown() override;

 private:
  void EggMoved(GameEventData& data);
  void LevelComplete(GameEventData& data);

  int m_eggGrabCount = 0;
  std::map<const LevelObject*, const Container*> m_places;  // where each was last
};
