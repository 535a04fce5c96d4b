#include "game/levels/prize_cabinet/DLC1ShowOffAchievementChecker.h"

#include <algorithm>

#include "game/objects/Draggables.h"

REGISTER_COMPONENT(DLC1ShowOffAchievementChecker)

bool DLC1ShowOffAchievementChecker::IsDone(const GameEventData&) {
  const auto& prizes = *LevelTree().NeedInChildren<Draggables>().dragObjects;
  return std::ranges::all_of(prizes, [](const DragObject* prize) { return prize->activeTargets.empty(); });
}
