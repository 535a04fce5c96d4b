/*
 * Binds a checker to its level: when that level comes in and the feat is still open, the subclass
 * sets up its listeners, and they are taken down again when the feat is reported, the next level
 * comes in or the component is disabled.
 */
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

#include "game/flow/LevelInterface.h"
#include "game/services/achievements/MobileAchievementManager.h"

REGISTER_COMPONENT(LevelSpecificAchievementChecker)
REGISTER_COMPONENT(SpecificLevelFinishedAchievement)

void LevelSpecificAchievementChecker::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionIn>(this,
                                                                    &LevelSpecificAchievementChecker::LevelBegins);
}

void LevelSpecificAchievementChecker::LevelBegins(GameEventData& data) {
  // Must come first: when the same level is played again, its listeners would otherwise be added
  // twice.
  CleanUp();
  const LevelInterface* level = data.LevelInterface;
  if (!level || level->LevelId() != AchievementLevelInterface->LevelId()) return;
  if (MobileAchievementManager::IsAchieved(LevelSpecificAchievementData)) return;
  // Set before the setup, which may already search LevelTree.
  m_level = level->LevelTransform();
  m_isActive = true;
  AchievementSpecificSetup();
}

void LevelSpecificAchievementChecker::Report() {
  MobileAchievementManager::SetAchievementMet(LevelSpecificAchievementData);
  CleanUp();
}

void LevelSpecificAchievementChecker::CleanUp() {
  // Three paths lead here; the exchange lets the teardown run once for each setup, and not without
  // one.
  if (std::exchange(m_isActive, false)) AchievementSpecificTeardown();
}
