#include "game/levels/wool/FunForHumansAchievementChecker.h"

#include "engine/core/Clock.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(FunForHumansAchievementChecker)

bool FunForHumansAchievementChecker::IsDone(const GameEventData& data) {
  if (!data.LevelObject || data.LevelObject->object().name != toyName) return false;
  const double now = TheClock.now;
  if (std::exchange(m_mostRecentMoveTime, now) < now - jitterTolerance) m_movementStartTime = now;
  return now - m_movementStartTime > numSecondsForAchievement;
}
