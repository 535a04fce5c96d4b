#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// All gum sticks to the lollipop.
class DLC2StickySuckerAchievementChecker : public FeatChecker<GameEvent_ObjectStateChange> {
 public:
  std::string gumObjectNameRoot = "Gum", suckerObjectName = "Sucker";
  SETTINGS(FeatChecker, gumObjectNameRoot, suckerObjectName)

 protected:
  bool IsDone(const GameEventData& data) override;
};
