#include "game/levels/dust_sheet/DLC2MusicBoxCounterAchievementChecker.h"

#include <algorithm>

#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(DLC2MusicBoxCounterAchievementChecker)

bool DLC2MusicBoxCounterAchievementChecker::IsDone(const GameEventData&) {
  return std::ranges::any_of(LevelTree().AllInChildren<IndexedAttribute>(), [&](const IndexedAttribute* counter) {
    return counter->object().name == counterIndexName && counter->CurrentIndex == requiredValue;
  });
}
