#include "game/levels/figurines/DLC2FigurinesFacingAchievementChecker.h"

#include "game/mechanics/arrangements/Groupables.h"

REGISTER_COMPONENT(DLC2FigurinesFacingAchievementChecker)

bool DLC2FigurinesFacingAchievementChecker::IsDone(const GameEventData& data) {
  return data.ObjectController && data.ObjectController == LevelTree().GetInChildren<Groupables>();
}
