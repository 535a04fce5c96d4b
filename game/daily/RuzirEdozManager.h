#pragma once
#include <memory>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/DateTime.h"
#include "game/daily/RuzirEdozData.h"
#include "game/flow/LevelList.h"

class RuzirEdozSpecialEvent;

// How it stands with the player's run of solved days: Risk is the last day on which it can go on, Recovered a solve on
// that day, and Completed a full one that has had its bonus.
ENUM(StreakState, Active, Risk, Recovered, Broken, Completed)

// The daily puzzle: which level each day has, what the player has solved, and the streaks of solved days.
class RuzirEdozManager : public Component {
 public:
  static constexpr int startOrder = -10;

  struct RuzirEdozSequenceDetails {  // of the days that are no holiday
    int randomSeed = 0;
    int sequenceCount = 1;       // how often all levels come, each time in another order
    int levelRepeatMinDays = 0;  // between two orders no level comes again within so many days
    RECORD(randomSeed, sequenceCount, levelRepeatMinDays)
  };

  DateTime ActiveRuzirEdozDate;                           // another day that the player has picked; none by default
  LevelList ruzirEdozInterfaces;                          // the daily levels; empty: those of the campaign
  std::vector<Ref<RuzirEdozSpecialEvent>> specialEvents;  // in the order of the archive
  RuzirEdozSequenceDetails RuzirEdozSequencingDetails;
  int NumDaysStreakGrace = 1;         // missed days that a streak survives
  std::vector<int> StreakThresholds;  // in days, rising: where a broken streak goes on; the last one is the full streak
  SETTINGS(Component, ActiveRuzirEdozDate, ruzirEdozInterfaces, specialEvents, RuzirEdozSequencingDetails,
           NumDaysStreakGrace, StreakThresholds)

  void Init(DateTime date, const RuzirEdozSequenceDetails& sequenceDetails, bool resetHistory);
  DateTime DailyDate() const { return m_dailyDate; }  // that it was last set up for
  std::string DailyDateString() const { return m_dailyDate.Text(); }

  // ---- Which level a day has
  LevelList RuzirEdozLevels() const;  // all that a day can have
  LevelList GetRuzirEdozLevels(bool includeHolidays) const;
  LevelList GetDailyHolidayLevels() const;
  RuzirEdozDetails GetRuzirEdozDetailsAtDate(DateTime date) const;  // a new record, with a seed from TheRandom

  // ---- The records. A pointer is good until the next day is stored.
  RuzirEdozDetails* GetRuzirEdozHistoryAtDate(const std::string& dateString) const;  // null when there is none
  RuzirEdozDetails* RuzirEdoz() const;                                               // today's, or null
  RuzirEdozDetails* GetPlayedDay(const std::string& dateString) const;  // as it is played; null when there is none
  void SetDailyDetails(const RuzirEdozDetails& day);                    // in place of an earlier record of that day
  int DailyCompleteCount() const;
  bool IsDailyAvailable() const;
  bool IsDailyComplete() const;
  bool ShowDailyNotification() const;
  void OnRuzirEdozOpened(const std::string& dateString);
  void OnRuzirEdozComplete(RuzirEdozDetails& day, const std::string& solutionId);
  void AdvanceRuzirEdozCompletionCount(int amount);
  void SaveProgress();

  // ---- Streaks, in days; -1 is not counted yet
  int CurrentStreak() const;
  int LongestStreak() const;
  int MaxStreakCount() const { return StreakThresholds.empty() ? 0 : StreakThresholds.back(); }
  bool StreakComplete() const { return LongestStreak() >= MaxStreakCount(); }
  bool StreakBonusAwarded() const;
  void SetStreakBonusAwarded();
  ::StreakState StreakState() const { return m_streakState; }
  int NumDaysSinceLastDTSolve() const;
  void SetStreakData(int current, int longest);  // a negative one stays
  int GetCurrentStreakFromHistory() const;
  int GetLongestStreakFromHistory() const;

  // ---- Seasons
  ::RuzirEdozSpecialEvent* RuzirEdozSpecialEvent() const { return m_specialEvent; }  // of today, or null
  bool SpecialEventIsRunning() const { return m_specialEvent; }
  void ShowActiveSpecialEvent();  // and none of the others

  // ---- What the daily menu has to do once for saves from before its badges were as they are
  bool RequiresBadgesResolution = false;           // their icons are to be chosen; gives the save its identity
  bool PerformBadgesCountReductionUnlock = false;  // some now take fewer days
  bool RequiresBadgesResolutionUpgrade = false;    // the chosen icons are kept in no table yet
  bool BadgesResolutionUpgraded() const;
  void BadgesResolutionComplete(int guid);
  int BadgesChosenCount() const;  // solved days whose badges have their icons
  int GetBadgesResolutionValue(int badgeIndex) const;
  void BadgesCountReductionResolved();
  void CompleteBadgesResolutionsToCustomTable(std::vector<int> icons);
  int GetCustomBadgeValue(int index) const;  // the icon chosen for a badge
  void UpdateCustomBadge(int index, int value);

 private:
  bool IsDailyLevel(int levelIndex) const;
  std::vector<int> BuildLevelSequence(const RuzirEdozSequenceDetails& details) const;
  int GetLevelIndexAtDate(DateTime date) const;
  void UpdateStreakState();
  void LogBrokenStreak(const std::vector<const RuzirEdozDetails*>& run) const;
  Routine CalculateStreak();

  DateTime m_dailyDate;
  std::vector<int> m_levelSequence;                 // a day's level, by its index; after the last one it begins anew
  std::unique_ptr<RuzirEdozDetails> m_replacement;  // of today, when the game no longer has the level of its record
  ::StreakState m_streakState = ::StreakState::Active;
  Ref<::RuzirEdozSpecialEvent> m_specialEvent;
  Routine m_recount;
};
