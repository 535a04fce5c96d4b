#pragma once
#include <optional>

#include "game/events/GameEventManager.h"

class TupperwareTower;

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
