#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

class CatInterludeLevelObject;

// The cat could have been stroked for so long, and wasn't.
class DLC1NoRushAchievementChecker : public LevelSpecificAchievementChecker {
 public:
  float waitTime = 25;  // seconds
  SETTINGS(LevelSpecificAchievementChecker, waitTime)

 protected:
  void AchievementSpecificSetup() override;
  void AchievementSpecificTeardown() override { m_catInterlude = nullptr; }
  void Update() override;

 private:
  Ref<CatInterludeLevelObject> m_catInterlude;
  float m_waited = 0;
};
