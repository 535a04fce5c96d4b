#pragma once
#include <set>

#include "engine/core/Component.h"

class CleanableSurface;
class HintMenu;

// Watches how far the player rubs the hint pages clean, and remembers which hints were taken.
class HintManager : public Component {
 public:
  static constexpr int startOrder = -10;

  Ref<CleanableSurface> cleanableScribble;  // over the page that shows; the menu says which
  float hintUsedAtNormal = 0.5f;            // a part of it: more, and the hint counts as taken
  float hintFullyCleanedAtNormal = 0.99f;   // and more than that is wiped clean
  SETTINGS(Component, cleanableScribble, hintUsedAtNormal, hintFullyCleanedAtNormal)

  const std::set<int>& HintsTakenIndexes() const { return m_hintsTakenIndexes; }
  void ResetFlags();  // the pages are fresh ones

 protected:
  void Update() override;

 private:
  std::set<int> m_hintsTakenIndexes, m_hintsFullCleanedIndexes;
};
