#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// No prize is left in the cabinet.
class DLC1ShowOffAchievementChecker : public FeatChecker<GameEvent_ObjectDropComplete> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
