#pragma once
#include <string>

#include "game/flow/LevelList.h"

// How far the player has come with a set of levels. Every figure is taken from the save when it is asked. What
// LevelInterface tells of one level stands beside it in LevelsCompletionInfo.cpp.
class LevelsCompletionInfo {
 public:
  explicit LevelsCompletionInfo(LevelList levels) : m_levels(std::move(levels)) {}
  explicit LevelsCompletionInfo(const std::vector<int>& levelIndices);

  int LevelsCount() const { return static_cast<int>(m_levels.size()); }
  LevelList UnlockedLevels() const;
  int UnlockedCount() const { return static_cast<int>(UnlockedLevels().size()); }
  bool IsFullyUnlocked() const { return UnlockedCount() == LevelsCount(); }
  bool IsCompleted() const { return IsFullyUnlocked(); }
  LevelList LevelsToUnlockOnSelect() const;  // whose unlocking the level select has still to show
  LevelInterface* LastUnlockedLevel() const;
  LevelInterface* FirstUnsolvedLevel() const;

  int UnsolvedCount() const;  // locked levels aside
  bool AllLevelsSolved() const { return UnsolvedCount() == 0; }
  int SolutionsCount() const;
  int SolutionsFoundCount() const;
  bool AllSolutionsFound() const;
  int CompletionPercentage() const;                // 0 to 100, rounded up
  std::string CompletionPercentageString() const;  // 3/4 (75%)

 private:
  LevelList m_levels;
};

int PercentageOf(int part, int whole);  // rounded up; 0 of nothing
