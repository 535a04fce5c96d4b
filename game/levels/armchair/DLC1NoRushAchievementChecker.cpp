#include "game/levels/armchair/DLC1NoRushAchievementChecker.h"

#include "engine/core/Clock.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"

REGISTER_COMPONENT(DLC1NoRushAchievementChecker)

void DLC1NoRushAchievementChecker::AchievementSpecificSetup() {
  m_catInterlude = LevelTree().GetInChildren<CatInterludeLevelObject>(Inactive::Included);
  m_waited = 0;
}

void DLC1NoRushAchievementChecker::Update() {
  const CatInterludeLevelObject* cat = m_catInterlude;
  if (!cat || cat->catPet || !cat->mouseAvailable) return;
  m_waited += TheClock.frame;
  if (m_waited >= waitTime) Report();
}
