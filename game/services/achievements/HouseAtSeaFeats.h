#pragma once
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

// All gum sticks to the lollipop.
class DLC2StickySuckerAchievementChecker : public FeatChecker<GameEvent_ObjectStateChange> {
 public:
  std::string gumObjectNameRoot = "Gum", suckerObjectName = "Sucker";
  SETTINGS(FeatChecker, gumObjectNameRoot, suckerObjectName)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// Nothing is left in any glass.
class DLC2EmptyWaterGlassesAchievementChecker : public FeatChecker<GameEvent_ObjectDropped> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// All figurines look at each other, though anything before their noses would do.
class DLC2FigurinesFacingAchievementChecker : public FeatChecker<GameEvent_ObjectControllerSolved> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// The level ends with this count, after hardly more throws.
class DLC2MusicBoxCounterAchievementChecker : public FeatChecker<GameEvent_LevelComplete> {
 public:
  int requiredValue = 8;
  std::string counterIndexName = "Count";
  int throwsAllowed = 0;
  SETTINGS(FeatChecker, requiredValue, counterIndexName, throwsAllowed)

 protected:
  void AchievementSpecificSetup() override;
  void AchievementSpecificTeardown() override;
  bool IsDone(const GameEventData& data) override;

 private:
  void Thrown(GameEventData& data);

  int m_throws = 0;
};

// Where one chooses what to look into, the glass lies over what isn't among it.
class DLC2BossGemsAchievementChecker : public FeatChecker<GameEvent_ObjectControllerSolved> {
 public:
  int achievementSolutionId = 3;
  std::string hubControllerName = "Hub";
  SETTINGS(FeatChecker, achievementSolutionId, hubControllerName)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// One slice has it all, but for what fits on none.
class DLC2PizzaTopHeavySliceAchievementChecker : public FeatChecker<GameEvent_ObjectPlaced> {
 public:
  std::string tooLarge;
  SETTINGS(FeatChecker, tooLarge)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// A knife is taken by its blade.
class DLC2WrongEndAchievementChecker : public FeatChecker<GameEvent_TriggerClicked> {
 public:
  std::string bladeObjName = "BladeCollider";
  SETTINGS(FeatChecker, bladeObjName)

 protected:
  bool IsDone(const GameEventData& data) override;
};

class SpecificLevelFinishedAchievement : public FeatChecker<GameEvent_LevelConditionMet> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData&) override { return true; }
};
