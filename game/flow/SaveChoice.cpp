/*
 * Compares two saves and changes neither. One function decides which goes first, by completed days
 * and then by time; the other goes through days and solutions one by one to see whether a save
 * holds all that another does.
 */
#include "game/flow/SaveChoice.h"

#include <algorithm>

#include "game/flow/SaveData.h"
#include "game/helpers/Dates.h"
#include "game/helpers/Lists.h"

DateTime SaveChoice::SavedAt(const SaveData& save) { return Helpers::DateStringToDateTime(save.saveTimestamp); }

bool SaveChoice::CloudGoesFirst(const SaveData& cloud, const SaveData& local) {
  const int cloudDays = cloud.ruzirEdozProgress.CompleteCount, localDays = local.ruzirEdozProgress.CompleteCount;
  // This outranks the day counts: a partial local save yields even if it has more days.
  if (local.isOnlyPart) return true;  // the rest is lost on the device
  // A cloud save with 12 days beats a local one with 10, even if it is older. With 12 each the
  // later timestamp wins, and on equal timestamps the local save stays first.
  return cloudDays != localDays ? cloudDays > localDays : SavedAt(cloud) > SavedAt(local);
}

static bool IsAmong(const RuzirEdozDetails& day, const std::vector<RuzirEdozDetails>& days) {
  return std::ranges::any_of(days, [&](const RuzirEdozDetails& other) {
    // The same date is not enough: the other entry must be no less complete and contain all of
    // this day's solution ids.
    return other.dateString == day.dateString && other.complete >= day.complete &&
           Helpers::ListContainsSublist(other.solutionIds, day.solutionIds);
  });
}

static bool IsAmong(const SaveData::LevelCompletionData& level,
                    const std::vector<SaveData::LevelCompletionData>& levels) {
  // A record without solutions passes, as there is nothing to look for.
  return std::ranges::all_of(level.solutions, [&](const SaveData::SolutionData& solution) {
    return std::ranges::any_of(levels, [&](const SaveData::LevelCompletionData& other) {
      return other.levelId == level.levelId && SaveData::GetLevelSolutionData(other, solution.solutionId);
    });
  });
}

// Another version of the game may have saved what this one doesn't know.
bool SaveChoice::IsCoveredBy(const SaveData& save, const SaveData& other) {
  const RuzirEdozData &days = save.ruzirEdozProgress, &otherDays = other.ruzirEdozProgress;
  // This builds a new list, so it is made once here and not for each level that is checked.
  const auto levels = other.AllLevelCompletionData();
  return save.guid == other.guid && save.version == other.version && days.CompleteCount <= otherDays.CompleteCount &&
         std::ranges::all_of(days.m_ruzirEdozHistory,
                             [&](const RuzirEdozDetails& day) {
                               // A day that isn't complete may be missing from the other save.
                               return !day.complete || IsAmong(day, otherDays.m_ruzirEdozHistory);
                             }) &&
         std::ranges::all_of(save.AllLevelCompletionData(),
                             [&](const SaveData::LevelCompletionData& level) { return IsAmong(level, levels); });
}
