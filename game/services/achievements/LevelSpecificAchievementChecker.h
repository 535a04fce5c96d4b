#pragma once
#include "game/events/GameEventManager.h"
#include "game/services/achievements/AchievementData.h"

class LevelInterface;

// Watches one level for a feat, each time that it is played, from when it comes in until the feat is done.
class LevelSpecificAchievementChecker : public Component {
 public:
  Achievement LevelSpecificAchievementData = Achievement::BRNDL_CHAPTER1_COMPLETE;
  Ref<LevelInterface> AchievementLevelInterface;
  SETTINGS(Component, LevelSpecificAchievementData, AchievementLevelInterface)

 protected:
  void Enabled() override;
  void Disabled() override { CleanUp(); }

  virtual void AchievementSpecificSetup() = 0;  // to listen, after all that the level has brought
  virtual void AchievementSpecificTeardown() = 0;

  bool IsLevelThere() const { return m_level; }  // it may have been left since
  const SceneObject& LevelTree() const { return *m_level; }
  void Report();  // it is done

 private:
  void LevelBegins(GameEventData& data);
  void CleanUp();

  Ref<SceneObject> m_level;  // none while it doesn't watch
  bool m_isActive = false;
};

// A feat that can only be done by one kind of event: that is all a checker has to look at.
template <class Event> class FeatChecker : public LevelSpecificAchievementChecker {
 public:
  SETTINGS(LevelSpecificAchievementChecker)

 protected:
  virtual bool IsDone(const GameEventData& data) = 0;

  void AchievementSpecificSetup() override { GameEventManager::AddEventListener<Event>(this, &FeatChecker::Heard); }
  void AchievementSpecificTeardown() override {
    GameEventManager::RemoveEventListener<Event>(this, &FeatChecker::Heard);
  }

 private:
  void Heard(GameEventData& data) {
    if (IsLevelThere() && IsDone(data)) Report();
  }
};
template <class Event>
inline const ComponentClass*& ClassOf<FeatChecker<Event>> = ClassOf<LevelSpecificAchievementChecker>;

class SpecificLevelFinishedAchievement : public FeatChecker<GameEvent_LevelConditionMet> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData&) override { return true; }
};
