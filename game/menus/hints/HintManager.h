#pragma once
#include <set>

#include "engine/core/Component.h"

struct GameEventData;

// Remembers which hint pages the player has taken in the present level.
class HintManager : public Component {
 public:
  static constexpr int startOrder = -10;

  const std::set<int>& HintsTakenIndexes() const { return m_hintsTakenIndexes; }
  void TakeHint(int page);  // reported once for each page of a level

 protected:
  void Enabled() override;

 private:
  void ResetFlags(GameEventData& data);

  std::set<int> m_hintsTakenIndexes;
  std::string m_lastPlayedLevel;  // whose pages they are
};
