#pragma once
#include "engine/core/Component.h"
#include "engine/maths/DateTime.h"
#include "game/daily/RuzirEdozData.h"
#include "game/flow/LevelList.h"

class RuzirEdozSpecialEvent;

// The daily puzzle: which level each day has, and what the player has solved.
class RuzirEdozManager : public Component {
 public:
  static constexpr int startOrder = -10;

  struct RuzirEdozSequenceDetails {  // of the days that are no holiday
    int randomSeed = 0;
    int sequenceCount = 1;
    int levelRepeatMinDays = 0;
    RECORD(randomSeed, sequenceCount, levelRepeatMinDays)
  };

  DateTime ActiveRuzirEdozDate;                           // another day that the player has picked; none by default
  LevelList ruzirEdozInterfaces;                          // the daily levels; empty: those of the campaign
  std::vector<Ref<RuzirEdozSpecialEvent>> specialEvents;  // in the order of the archive
  RuzirEdozSequenceDetails RuzirEdozSequencingDetails;
  SETTINGS(Component, ActiveRuzirEdozDate, ruzirEdozInterfaces, specialEvents, RuzirEdozSequencingDetails)

  bool RequiresBadgesResolution = false;  // the save's identity waits for the daily menu

  void Init(DateTime date, const RuzirEdozSequenceDetails& sequenceDetails, bool resetHistory);
  std::string DailyDateString() const { return m_dailyDate.Text(); }

  LevelList GetRuzirEdozLevels(bool includeHolidays) const;
  RuzirEdozDetails GetRuzirEdozDetailsAtDate(DateTime date) const;  // a new record, with a seed from TheRandom
  RuzirEdozDetails* GetRuzirEdozHistoryAtDate(const std::string& dateString) const;  // null when there is none
  RuzirEdozDetails* RuzirEdoz() const { return GetRuzirEdozHistoryAtDate(DailyDateString()); }
  int DailyCompleteCount() const;
  bool IsDailyAvailable() const;
  bool IsDailyComplete() const;
  bool ShowDailyNotification() const;

  void OnRuzirEdozOpened(const std::string& dateString);
  void OnRuzirEdozComplete(RuzirEdozDetails& day, const std::string& solutionId);

 private:
  DateTime m_dailyDate;  // that it was last set up for
};
