#include "game/levels/travel_desk/DLC2BossGemsAchievementChecker.h"

#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(DLC2BossGemsAchievementChecker)

bool DLC2BossGemsAchievementChecker::IsDone(const GameEventData& data) {
  const ObjectController* hub = data.ObjectController;
  return hub && hub->object().name == hubControllerName && hub->SolutionId == achievementSolutionId;
}
