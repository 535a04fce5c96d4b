#pragma once
#include <map>
#include <set>

#include "game/services/achievements/LevelSpecificAchievementChecker.h"

class Container;

// What the cat puts up with, wherever it reaches for things or wants to be stroked.
class CatAchievementTracker : public Component {
 public:
  float minimumTimeBetweenCatEvents = 0.5f;  // seconds; what follows sooner belongs to the same pull
  SETTINGS(Component, minimumTimeBetweenCatEvents)

 protected:
  void Enabled() override;

 private:
  void LevelBegins(GameEventData&);
  void PawClicked(GameEventData& data);
  void CatPulls(GameEventData&);
  void LevelComplete(GameEventData& data);
  void WasStroked(GameEventData&);
  bool IsPulling() const;

  bool m_hasSwatCatInLevel = false;
  int m_pullCount = 0;
  double m_mostRecentCatEvent = 0;
};

// At least one letter of each name is batted away.
class CreditsAchievementChecker : public FeatChecker<GameEvent_ObjectPlaced> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// All lie side by side in this order, or the other way round.
class DrawRainbowAchievementChecker : public FeatChecker<GameEvent_ObjectPlaced> {
 public:
  std::vector<std::string> CrayonNames;
  SETTINGS(FeatChecker, CrayonNames)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// No egg got into one place after another more often than needed. Back where it was is no move.
class ExactingEggsAchievementChecker : public LevelSpecificAchievementChecker {
 public:
  int requirementForAchievement = 0;  // moves
  SETTINGS(LevelSpecificAchievementChecker, requirementForAchievement)

 protected:
  void AchievementSpecificSetup() override;
  void AchievementSpecificTeardown() override;

 private:
  void EggMoved(GameEventData& data);
  void LevelComplete(GameEventData& data);

  int m_eggGrabCount = 0;
  std::map<const LevelObject*, const Container*> m_places;  // where each was last
};

// The cat's toy is kept moving.
class FunForHumansAchievementChecker : public FeatChecker<GameEvent_ObjectIsMoving> {
 public:
  std::string toyName;
  int numSecondsForAchievement = 20;
  float jitterTolerance = 0.5f;  // seconds in which it may rest
  SETTINGS(FeatChecker, toyName, numSecondsForAchievement, jitterTolerance)

 protected:
  bool IsDone(const GameEventData& data) override;

 private:
  double m_movementStartTime = 0, m_mostRecentMoveTime = 0;
};

// Every level in which something has to go is solved.
class SweepAwayAchievementChecker : public Component {
 public:
  std::vector<std::string> removeableLevels;  // by name
  SETTINGS(Component, removeableLevels)

 protected:
  void Enabled() override;

 private:
  void LevelComplete(GameEventData& data);
};

// In one run of the game, all that should come off has been taken off, whatever the level.
class PathOfDestructionAchievementChecker : public Component {
 public:
  std::vector<std::string> removeableObjectNames;
  SETTINGS(Component, removeableObjectNames)

 protected:
  void Enabled() override;

 private:
  void ObjectPlaced(GameEventData& data);

  std::set<std::string> m_removedObjects;
};
