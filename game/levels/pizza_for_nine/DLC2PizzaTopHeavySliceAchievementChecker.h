#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// One slice has it all, but for what fits on none.
class DLC2PizzaTopHeavySliceAchievementChecker : public FeatChecker<GameEvent_ObjectPlaced> {
 public:
  std::string tooLarge;
  SETTINGS(FeatChecker, tooLarge)

 protected:
  bool IsDone(const GameEventData& data) override;
};
