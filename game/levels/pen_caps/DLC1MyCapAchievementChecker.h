#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// Each pen wears the cap of another, and no two have just changed theirs.
class DLC1MyCapAchievementChecker : public FeatChecker<GameEvent_ObjectContainmentChanged> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
