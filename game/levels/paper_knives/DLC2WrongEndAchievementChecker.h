#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// A knife is taken by its blade.
class DLC2WrongEndAchievementChecker : public FeatChecker<GameEvent_TriggerClicked> {
 public:
  std::string bladeObjName = "BladeCollider";
  SETTINGS(FeatChecker, bladeObjName)

 protected:
  bool IsDone(const GameEventData& data) override;
};
