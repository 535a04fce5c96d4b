#pragma once
#include <set>

#include "engine/core/Component.h"

class CleanableSurface;
class HintMenu;
struct GameEventData;

// Watches how far the player rubs the hint pages clean, and remembers which hints were taken in the present level.
class HintManager : public Component {
 public:
  static constexpr int startOrder = -10;

  Ref<CleanableSurface> cleanableScribble;  // over the page that shows; the menu says which
  float hintUsedAtNormal = 0.5f;            // a part of it: more, and the hint counts as taken
  float hintFullyCleanedAtNormal = 0.99f;   // and more than that is wiped clean
  SETTINGS(Component, cleanableScribble, hintUsedAtNormal, hintFullyCleanedAtNormal)

  const std::set<int>& HintsTakenIndexes() const { return m_hintsTakenIndexes; }

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void ResetFlags(GameEventData& data);

  std::set<int> m_hintsTakenIndexes, m_hintsFullCleanedIndexes;
  std::string m_lastPlayedLevel;  // whose pages they are
};
