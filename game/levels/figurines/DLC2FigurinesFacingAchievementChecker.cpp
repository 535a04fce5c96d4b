#include "game/levels/figurines/DLC2FigurinesFacingAchievementChecker.h"

#include <algorithm>

#include "game/levels/figurines/LooksAhead.h"
#include "game/mechanics/arrangements/Groupables.h"

REGISTER_COMPONENT(DLC2FigurinesFacingAchievementChecker)

bool DLC2FigurinesFacingAchievementChecker::IsDone(const GameEventData& data) {
  return data.ObjectController && data.ObjectController == LevelTree().GetInChildren<Groupables>() &&
         std::ranges::all_of(LevelTree().AllInChildren<LooksAhead>(), &LooksAhead::SeesCounterpart);
}
