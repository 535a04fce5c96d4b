#pragma once
#include "game/mechanics/storage/Drawer.h"
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// Everything that can be carried lies on the tray, which is itself a drawer that can be carried.
class DLC1BalancedMealAchievementChecker : public FeatChecker<GameEvent_ObjectDrawerChanged> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};
