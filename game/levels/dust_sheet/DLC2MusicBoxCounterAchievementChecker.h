#pragma once
#include "game/flow/LevelManager.h"
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// The level ends with this count, after hardly more throws.
class DLC2MusicBoxCounterAchievementChecker : public FeatChecker<GameEvent_LevelRecorded> {
 public:
  int requiredValue = 8;
  std::string counterIndexName = "Count";
  int throwsAllowed = 0;
  SETTINGS(FeatChecker, requiredValue, counterIndexName, throwsAllowed)

 protected:
  void AchievementSpecificSetup() override;
  void AchievementSpecificTeardown() override;
  bool IsDone(const GameEventData& data) override;

 private:
  void Thrown(GameEventData& data);

  int m_throws = 0;
};
