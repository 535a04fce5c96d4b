#pragma once
#include <set>

#include "engine/core/Component.h"

class LevelInterface;
struct GameEventData;

// Remembers which hint pages the player has wiped clean in the present level.
class HintManager : public Component {
 public:
  static constexpr int startOrder = -10;

  const std::set<int>& HintsTakenIndexes() const { return m_hintsTakenIndexes; }

 protected:
  void Enabled() override;
  void Disabled() override;

 private:
  void ResetFlags(GameEventData& data);

  std::set<int> m_hintsTakenIndexes;
  std::string m_lastPlayedLevel;  // whose pages they are
};
