#pragma once
#include <string>
#include <vector>

#include "game/flow/Saved.h"

// One day of the daily puzzle.
struct RuzirEdozDetails {
  int levelIndex = 0;  // 0: there is nothing to play that day
  bool opened = false;
  bool complete = false;
  std::string dateString;  // yyyy-MM-dd
  int levelRandomSeed = 0;
  std::vector<std::string> solutionIds;  // the distinct ones found
  bool isOverride = false;
  SAVED(levelIndex, opened, complete, dateString, levelRandomSeed, solutionIds, isOverride)

  bool IsPlayable() const { return levelIndex > 0; }
  bool IsOpened() const { return IsPlayable() && opened; }
  bool IsComplete() const { return IsPlayable() && complete; }
  const std::vector<std::string>& SolvedIds() const { return solutionIds; }
};

// The saved progress of the daily puzzle.
struct RuzirEdozData {
  static constexpr int kMaxHistoryLength = 60;

  int CompleteCount = 0;                             // completed days
  std::vector<RuzirEdozDetails> m_ruzirEdozHistory;  // the latest days
  int CurrentStreak = -1;                            // in days; -1 is not counted yet
  int LongestStreak = -1;                            // likewise
  bool StreakBonusAwarded = false;
  std::vector<int> BadgesResolution;  // from older saves
  std::vector<int> CustomBadges;      // the icon chosen for each badge
  int BadgesChosenCount = -1;         // completed days whose badges have the icon that the player wants; -1: all so far
  bool BadgesCountChangeResolved = false;
  bool BadgesResolutionUpgraded = false;
  SAVED(CompleteCount, m_ruzirEdozHistory, CurrentStreak, LongestStreak, StreakBonusAwarded, BadgesResolution,
        CustomBadges, BadgesChosenCount, BadgesCountChangeResolved, BadgesResolutionUpgraded)
};
