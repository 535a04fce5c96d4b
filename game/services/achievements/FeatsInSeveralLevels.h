#pragma once
#include <set>

#include "engine/core/Component.h"

struct GameEventData;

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
