#pragma once
#include <optional>

#include "game/mechanics/piles/DraggablesStacked.h"
#include "game/mechanics/storage/Drawer.h"
#include "game/services/achievements/LevelSpecificAchievementChecker.h"

class CatInterludeLevelObject;
class TupperwareTower;

// Each pen wears the cap of another, and no two have just changed theirs.
class DLC1MyCapAchievementChecker : public FeatChecker<GameEvent_ObjectContainmentChanged> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// All tins stand in one tower.
class DLC1AltitudeAchievementChecker : public FeatChecker<GameEvent_ControllerCountChanged> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// Everything that can be carried lies on the tray, which is itself a drawer that can be carried.
class DLC1BalancedMealAchievementChecker : public FeatChecker<GameEvent_ObjectDrawerChanged> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// The cat could have been stroked for so long, and wasn't.
class DLC1NoRushAchievementChecker : public LevelSpecificAchievementChecker {
 public:
  float waitTime = 25;  // seconds
  SETTINGS(LevelSpecificAchievementChecker, waitTime)

 protected:
  void AchievementSpecificSetup() override;
  void AchievementSpecificTeardown() override { m_catInterlude = nullptr; }
  void Update() override;

 private:
  Ref<CatInterludeLevelObject> m_catInterlude;
  float m_waited = 0;
};

// The little console is on, and played with.
class DLC1PlayingPowerAchievementChecker : public FeatChecker<GameEvent_ObjectClicked> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// No prize is left in the cabinet.
class DLC1ShowOffAchievementChecker : public FeatChecker<GameEvent_ObjectDropComplete> {
 public:
  SETTINGS(FeatChecker)

 protected:
  bool IsDone(const GameEventData& data) override;
};

// The tower of leftovers: its colours follow each other as the tower names them, from its second section on, and it
// never shakes.
class TupperwareTowerAchievementsChecker : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void TowerStarted(GameEventData& data);
  void BoxPlaced(GameEventData& data);
  void TowerFinished(GameEventData&);

  Ref<TupperwareTower> m_tower;
  std::optional<Color> m_placedColor;  // of the last box since the tower has sunk
  std::size_t m_currentInDemandColor = 0;
  bool m_placedIncorrectColor = false, m_hasShaken = false;
};
