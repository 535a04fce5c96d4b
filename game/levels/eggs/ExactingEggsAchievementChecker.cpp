#include "game/levels/eggs/ExactingEggsAchievementChecker.h"

#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"

REGISTER_COMPONENT(ExactingEggsAchievementChecker)

void ExactingEggsAchievementChecker::AchievementSpecificSetup() {
  m_eggGrabCount = 0;
  m_places.clear();
  using Self = ExactingEggsAchievementChecker;
  GameEventManager::AddEventListener<GameEvent_ObjectContainmentChanged>(this, &Self::EggMoved);
  GameEventManager::AddEventListener<GameEvent_LevelRecorded>(this, &Self::LevelComplete);
}

void ExactingEggsAchievementChecker::AchievementSpecificTeardown() {
  using Self = ExactingEggsAchievementChecker;
  GameEventManager::RemoveEventListener<GameEvent_ObjectContainmentChanged>(this, &Self::EggMoved);
  GameEventManager::RemoveEventListener<GameEvent_LevelRecorded>(this, &Self::LevelComplete);
}

void ExactingEggsAchievementChecker::EggMoved(GameEventData& data) {
  const Container* place = data.Container;
  if (place && std::exchange(m_places[data.LevelObject], place) != place) ++m_eggGrabCount;
}

void ExactingEggsAchievementChecker::LevelComplete(GameEventData& data) {
  if (!data.LevelInterface->Skipped() && m_eggGrabCount <= requirementForAchievement) Report();
}
