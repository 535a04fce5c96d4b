#include "game/levels/iced_tea/DLC2EmptyWaterGlassesAchievementChecker.h"

#include <algorithm>

#include "game/levels/iced_tea/BuoyancyZone.h"

REGISTER_COMPONENT(DLC2EmptyWaterGlassesAchievementChecker)

bool DLC2EmptyWaterGlassesAchievementChecker::IsDone(const GameEventData&) {
  return std::ranges::all_of(LevelTree().AllInChildren<BuoyancyZone>(), &BuoyancyZone::IsEmpty);
}
