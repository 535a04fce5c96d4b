#pragma once
#include <vector>

// What solved days earn. Each badge takes so many of them. The last one ends a round, and in the next each can be
// earned again, after as many more days as a round is long.
struct BadgeRounds {
  struct Gain {
    int badge, round;
    bool operator==(const Gain&) const = default;
  };

  std::vector<int> thresholds;  // solved days that each badge takes in the first round; rising
  int selectorThreshold = 365;  // solved days that are a year of play
  int before = 0, now = 0;      // solved days, before the last return to the menu and by now

  int MaxBadgeCompletionCount() const { return thresholds.empty() ? 1 : thresholds.back(); }  // solved days in a round
  int BadgeRound() const { return now / MaxBadgeCompletionCount(); }                          // from 0
  int MaxBadgeRound() const { return selectorThreshold / MaxBadgeCompletionCount(); }  // in which the first year ends
  int GetNumYearsPlayed() const { return now / selectorThreshold; }
  bool YearOfPlayMet() const { return before / selectorThreshold < GetNumYearsPlayed(); }
  bool NextSolveWillBadgeWrap() const { return before < now && now % MaxBadgeCompletionCount() == 0; }
  bool FinalBadgeEarned() const;  // for the first time

  // Solved days that a badge takes in that round. Below 0 it is the one that shows: a round that has just been closed
  // is still looked at.
  int GetBadgeDTCompletionCountForRound(int badge, int customRound = -1) const;
  int GetBadgeCountForCompletions(int completions) const;  // over all rounds
  int DailiesToNextBadge(int completions) const;           // or to the end of the first year, if that comes first
  std::vector<Gain> GetGainedBadges() const;               // since `before`, in the order in which they were earned
  int LastRoundOf(int badge) const;                        // in which it has been earned
};

// The icon that a seed picks among so many, none of the excluded ones unless those are all; -1 when there is none.
int BadgeIconBySeed(int seed, int iconCount, const std::vector<int>& excluded = {});

// What is picked for a save: by its identity, so that it is the same on every machine.
int BadgeSeed(int guid, int times);

// The icon that a badge is offered when it is earned again in that round: neither the one that it has nor one that it
// was offered before, as long as there are others.
int NewBadgeIcon(int guid, int round, int present, int iconCount);
