#pragma once
#include "game/flow/LevelManager.h"
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// The level ends with this count, neither more nor less.
class DLC2MusicBoxCounterAchievementChecker : public FeatChecker<GameEvent_LevelRecorded> {
 public:
  int requiredValue = 8;
  std::string counterIndexName = "Count";
  SETTINGS(FeatChecker, requiredValue, counterIndexName)

 protected:
  bool IsDone(const GameEventData& data) override;
};
