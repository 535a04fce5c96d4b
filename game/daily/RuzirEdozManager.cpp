#include "game/daily/RuzirEdozManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Waits.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Dates.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(RuzirEdozManager)

static RuzirEdozData* Progress() { return SaveSystem::HasData() ? &SaveSystem::data->ruzirEdozProgress : nullptr; }
static DateTime DateOf(const RuzirEdozDetails& day) { return Helpers::DateStringToDateTime(day.dateString).Date(); }

void RuzirEdozManager::Init(DateTime date, const RuzirEdozSequenceDetails& sequenceDetails, bool resetHistory) {
  RuzirEdozData* progress = Progress();
  if (!progress) return;
  m_dailyDate = date;
  m_replacement = nullptr;
  m_levelSequence = BuildLevelSequence(sequenceDetails);
  if (m_levelSequence.empty()) return;

  if (resetHistory) progress->CompleteCount = 0, progress->m_ruzirEdozHistory.clear();
  const int solved = progress->CompleteCount, chosen = progress->BadgesChosenCount;
  if (chosen < 0 || chosen > solved) progress->BadgesChosenCount = solved;
  m_specialEvent = nullptr;
  for (const auto& event : specialEvents)
    if (!m_specialEvent && event->startDate <= date && date < event->endDate) m_specialEvent = event;

  if (RuzirEdozDetails* today = GetRuzirEdozHistoryAtDate(DailyDateString()); !today) {
    SetDailyDetails(GetRuzirEdozDetailsAtDate(date));
    SaveProgress();
  } else if (!IsDailyLevel(today->levelIndex)) {
    m_replacement = std::make_unique<RuzirEdozDetails>(GetRuzirEdozDetailsAtDate(date));
  }
  m_recount = CalculateStreak();

  PerformBadgesCountReductionUnlock |= !progress->BadgesCountChangeResolved;
  RequiresBadgesResolutionUpgrade |= !progress->BadgesResolutionUpgraded || progress->CustomBadges.empty();
}

// ---- Which level a day has

LevelList RuzirEdozManager::RuzirEdozLevels() const {
  LevelManager* levels = TheGame().levelManager;
  return ruzirEdozInterfaces.empty() && levels ? levels->LevelInterfaces : ruzirEdozInterfaces;
}

LevelList RuzirEdozManager::GetRuzirEdozLevels(bool includeHolidays) const {
  LevelList found = RuzirEdozLevels();
  std::erase_if(found, [&](LevelInterface* level) {
    return !level->IsRandomizable && !(includeHolidays && level->IsHolidayDaily());
  });
  return found;
}

LevelList RuzirEdozManager::GetDailyHolidayLevels() const {
  LevelList found = RuzirEdozLevels();
  std::erase_if(found, [](LevelInterface* level) { return !level->IsHolidayDaily(); });
  return found;
}

bool RuzirEdozManager::IsDailyLevel(int levelIndex) const {
  return std::ranges::any_of(RuzirEdozLevels(), [&](LevelInterface* level) { return level->LevelIndex == levelIndex; });
}

// No level among the first of the block is among as many that end the sequence so far. Turning the block keeps its
// order; where no turn helps, it is shuffled anew.
static void AvoidRepeats(Random& random, const std::vector<int>& sequence, std::vector<int>& block, int days) {
  constexpr int rounds = 1000;
  const std::size_t count = std::min<std::size_t>(days, block.size());
  const std::vector<int> tail(sequence.end() - static_cast<int>(count), sequence.end());
  auto repeats = [&](int level) { return Helpers::Contains(tail, level); };
  for (int round = 0; round < rounds; ++round) {
    for (std::size_t turn = 0; turn < block.size(); ++turn) {
      if (std::none_of(block.begin(), block.begin() + static_cast<int>(count), repeats)) return;
      Extensions::Rotate(block, 1);
    }
    Extensions::Shuffle(random, block);
  }
}

std::vector<int> RuzirEdozManager::BuildLevelSequence(const RuzirEdozSequenceDetails& details) const {
  std::vector<int> levels, sequence;
  for (LevelInterface* level : GetRuzirEdozLevels(false)) levels.push_back(level->LevelIndex);
  Random random(details.randomSeed);
  for (int i = 0; i < std::max(1, details.sequenceCount); ++i) {
    std::vector<int> block = Extensions::Shuffled(random, levels);
    if (details.levelRepeatMinDays > 0 && !sequence.empty())
      AvoidRepeats(random, sequence, block, details.levelRepeatMinDays);
    sequence.insert(sequence.end(), block.begin(), block.end());
  }
  return sequence;
}

int RuzirEdozManager::GetLevelIndexAtDate(DateTime date) const {
  for (LevelInterface* level : RuzirEdozLevels())
    if (level->IsTodaysHolidayDaily(date)) return level->LevelIndex;
  if (m_levelSequence.empty()) return 0;
  const int count = static_cast<int>(m_levelSequence.size());
  const int day = date.Date().DaysSince(DateTime(1970, 1, 1)) % count;
  return m_levelSequence[day < 0 ? day + count : day];
}

RuzirEdozDetails RuzirEdozManager::GetRuzirEdozDetailsAtDate(DateTime date) const {
  const double seed = TheRandom.Unit() * 2147483648.0;
  return {.levelIndex = GetLevelIndexAtDate(date),
          .dateString = date.Text(),
          .levelRandomSeed = static_cast<int>(std::min(seed, 2147483647.0))};
}

// ---- The records

RuzirEdozDetails* RuzirEdozManager::GetRuzirEdozHistoryAtDate(const std::string& dateString) const {
  if (!Progress()) return nullptr;
  std::vector<RuzirEdozDetails>& history = Progress()->m_ruzirEdozHistory;
  auto found = std::ranges::find(history, dateString, &RuzirEdozDetails::dateString);
  if (found == history.end()) {  // older saves hold dates as the device writes them
    const DateTime date = Helpers::DateStringToDateTime(dateString).Date();
    found = std::ranges::find(history, date, DateOf);
  }
  return found == history.end() ? nullptr : &*found;
}

RuzirEdozDetails* RuzirEdozManager::RuzirEdoz() const {
  return m_replacement ? m_replacement.get() : GetRuzirEdozHistoryAtDate(DailyDateString());
}

RuzirEdozDetails* RuzirEdozManager::GetPlayedDay(const std::string& dateString) const {
  return dateString == DailyDateString() ? RuzirEdoz() : GetRuzirEdozHistoryAtDate(dateString);
}

void RuzirEdozManager::SetDailyDetails(const RuzirEdozDetails& day) {
  if (RuzirEdozDetails* stored = GetRuzirEdozHistoryAtDate(day.dateString)) {
    *stored = day;
    return;
  }
  std::vector<RuzirEdozDetails>& history = Progress()->m_ruzirEdozHistory;
  if (history.size() >= RuzirEdozData::kMaxHistoryLength) history.erase(history.begin());
  history.push_back(day);
}

int RuzirEdozManager::DailyCompleteCount() const { return Progress() ? Progress()->CompleteCount : 0; }
bool RuzirEdozManager::IsDailyAvailable() const { return RuzirEdoz() && RuzirEdoz()->IsPlayable(); }
bool RuzirEdozManager::IsDailyComplete() const { return RuzirEdoz() && RuzirEdoz()->IsComplete(); }
bool RuzirEdozManager::ShowDailyNotification() const {
  return !SaveSystem::IsFirstPlay() && RuzirEdoz() && !RuzirEdoz()->IsOpened();
}

void RuzirEdozManager::OnRuzirEdozOpened(const std::string& dateString) {
  RuzirEdozDetails* day = GetPlayedDay(dateString);
  if (!day || day->opened) return;
  day->opened = true;
  SaveProgress();
}

void RuzirEdozManager::OnRuzirEdozComplete(RuzirEdozDetails& day, const std::string& solutionId) {
  const LevelInterface* level = TheGame().levelManager->GetLevelInterface(day.levelIndex);
  if (!level || Helpers::Contains(day.solutionIds, solutionId)) return;
  LogInfo("OnRuzirEdozComplete: " + level->LevelId() + " Solution: " + solutionId + " on " + day.dateString +
          " with seed: " + std::to_string(day.levelRandomSeed));
  // It may stand in for a day whose level the game no longer has, and takes that one's place, unless it was solved.
  const RuzirEdozDetails* stored = GetRuzirEdozHistoryAtDate(day.dateString);
  const bool wasCounted = stored && stored->complete;
  day.solutionIds.push_back(solutionId);
  day.complete = static_cast<int>(day.solutionIds.size()) >= level->SolutionCount;
  const bool isComplete = day.complete;
  if (&day == m_replacement.get() && !wasCounted) SetDailyDetails(*std::exchange(m_replacement, nullptr));
  if (isComplete && !wasCounted) {
    AdvanceRuzirEdozCompletionCount(1);
    SetStreakData(CurrentStreak() + 1, -1);
  }
  SaveProgress();
}

void RuzirEdozManager::AdvanceRuzirEdozCompletionCount(int amount) { Progress()->CompleteCount += amount; }
void RuzirEdozManager::SaveProgress() { SaveSystem::SaveGame(); }

// ---- Streaks

int RuzirEdozManager::CurrentStreak() const { return Progress() ? Progress()->CurrentStreak : -1; }
int RuzirEdozManager::LongestStreak() const { return Progress() ? Progress()->LongestStreak : -1; }
bool RuzirEdozManager::StreakBonusAwarded() const { return Progress() && Progress()->StreakBonusAwarded; }
void RuzirEdozManager::SetStreakBonusAwarded() { Progress()->StreakBonusAwarded = true; }

void RuzirEdozManager::SetStreakData(int current, int longest) {
  RuzirEdozData& progress = *Progress();
  if (current >= 0) progress.CurrentStreak = current;
  if (longest >= 0 || progress.LongestStreak < current) progress.LongestStreak = std::max(longest, current);
  UpdateStreakState();
}

int RuzirEdozManager::NumDaysSinceLastDTSolve() const {
  DateTime lastSolve;  // the latest one, wherever it stands: a season's days are stored late
  for (const RuzirEdozDetails& day : Progress()->m_ruzirEdozHistory)
    if (day.complete) lastSolve = std::max(lastSolve, DateOf(day));
  return TheGame().DailyDate().Date().DaysSince(lastSolve);
}

void RuzirEdozManager::UpdateStreakState() {
  RuzirEdozData& progress = *Progress();
  const int days = NumDaysSinceLastDTSolve();
  const bool isBroken = days > NumDaysStreakGrace + 1;

  if (StreakComplete()) {
    if (progress.StreakBonusAwarded) m_streakState = ::StreakState::Completed;
    if (isBroken) progress.CurrentStreak = MaxStreakCount();
  } else if (days <= NumDaysStreakGrace) {
    m_streakState = m_streakState == ::StreakState::Risk ? ::StreakState::Recovered : ::StreakState::Active;
  } else {
    m_streakState = isBroken ? ::StreakState::Broken : ::StreakState::Risk;
  }
}

int RuzirEdozManager::GetCurrentStreakFromHistory() const {
  if (!Progress()) return -1;
  const std::vector<RuzirEdozDetails>& history = Progress()->m_ruzirEdozHistory;
  auto day = std::find_if(history.rbegin(), history.rend(), [](const RuzirEdozDetails& day) { return day.complete; });
  if (day == history.rend()) return -1;
  if (NumDaysSinceLastDTSolve() > NumDaysStreakGrace + 1) return CurrentStreak();
  int count = 0, missed = 0;
  std::optional<DateTime> next;  // solved day after the one that is looked at
  for (; day != history.rend(); ++day) {
    const DateTime date = DateOf(*day);
    if (next && next->DaysSince(date) > NumDaysStreakGrace + 1) break;
    if (day->complete) ++count, missed = 0, next = date;
    else if (++missed > NumDaysStreakGrace) break;
  }
  return count;
}

// A run doesn't end at a gap before a solved day, only at one before a missed one: who plays on Sundays alone has a
// streak, too.
int RuzirEdozManager::GetLongestStreakFromHistory() const {
  if (!Progress()) return 0;
  const std::vector<RuzirEdozDetails>& history = Progress()->m_ruzirEdozHistory;
  std::vector<const RuzirEdozDetails*> run;  // the latest day first
  std::size_t longest = 0;
  int missed = 0;
  std::optional<DateTime> next;
  for (auto day = history.rbegin(); day != history.rend(); ++day) {
    const DateTime date = DateOf(*day);
    const int allowed = NumDaysStreakGrace + (next ? 0 : 1);
    const bool isGap = next && next->DaysSince(date) > allowed;
    if (day->complete) {
      run.push_back(&*day);
      longest = std::max(longest, run.size());
    } else if (++missed <= allowed && !isGap) {
      continue;
    } else {
      if (run.size() > 1 && isGap) LogBrokenStreak(run);
      run.clear();
    }
    next = date, missed = 0;
  }
  return static_cast<int>(longest);
}

void RuzirEdozManager::LogBrokenStreak(const std::vector<const RuzirEdozDetails*>& run) const {
  const DateTime last = DateOf(*run.front());
  LevelInterface* level = TheGame().levelManager->GetLevelInterface(GetLevelIndexAtDate(last));
  LogInfo("Streak of " + std::to_string(run.size()) + " started " + run.back()->dateString + " and was broken on " +
          last.Text() + " (" + (level ? level->LevelId() : "") + ")");
}

// Neither value sinks here: a broken streak goes down in the daily menu, where the player sees it.
Routine RuzirEdozManager::CalculateStreak() {
  co_await NextFrame();
  if (!Progress()) co_return;
  const int longestInHistory = GetLongestStreakFromHistory(), currentInHistory = GetCurrentStreakFromHistory();
  const int longest = std::max({0, longestInHistory, LongestStreak()});
  int checkpoint = 0;
  for (int threshold : StreakThresholds)
    if (threshold <= longest) checkpoint = threshold;
  const int current = std::max({0, currentInHistory, CurrentStreak(), checkpoint});
  LogInfo("Current streak in history: " + std::to_string(currentInHistory));
  LogInfo("Longest streak in history: " + std::to_string(longestInHistory) +
          ", saved: " + std::to_string(LongestStreak()));
  LogInfo("CurrentStreak set to " + std::to_string(current) + ", LongestStreak set to " + std::to_string(longest));
  SetStreakData(current, longest);
}

// ---- Seasons

void RuzirEdozManager::ShowActiveSpecialEvent() {
  for (::RuzirEdozSpecialEvent* event : specialEvents) {
    event->object().SetActive(event == m_specialEvent);
    if (event->IconsContainer)
      event->IconsContainer->SetActive(m_specialEvent && event->IconsContainer == m_specialEvent->IconsContainer);
  }
}

// ---- Badges

bool RuzirEdozManager::BadgesResolutionUpgraded() const { return Progress() && Progress()->BadgesResolutionUpgraded; }

void RuzirEdozManager::BadgesResolutionComplete(int guid) {
  RequiresBadgesResolution = false;
  SaveSystem::SetSaveGuid(guid);
  Progress()->BadgesChosenCount = DailyCompleteCount();
  SaveProgress();
}

int RuzirEdozManager::BadgesChosenCount() const { return Progress() ? Progress()->BadgesChosenCount : 0; }

int RuzirEdozManager::GetBadgesResolutionValue(int badgeIndex) const {
  const std::vector<int>& values = Progress()->BadgesResolution;
  return badgeIndex >= 0 && badgeIndex < static_cast<int>(values.size()) ? values[badgeIndex] : 1;
}

void RuzirEdozManager::BadgesCountReductionResolved() {
  Progress()->BadgesCountChangeResolved = true;
  PerformBadgesCountReductionUnlock = false;
  SaveProgress();
}

void RuzirEdozManager::CompleteBadgesResolutionsToCustomTable(std::vector<int> icons) {
  Progress()->CustomBadges = std::move(icons);
  Progress()->BadgesResolutionUpgraded = true;
  RequiresBadgesResolutionUpgrade = false;
  SaveProgress();
}

int RuzirEdozManager::GetCustomBadgeValue(int index) const {
  const std::vector<int>& icons = Progress()->CustomBadges;
  return index >= 0 && index < static_cast<int>(icons.size()) ? icons[index] : 0;
}

void RuzirEdozManager::UpdateCustomBadge(int index, int value) {
  std::vector<int>& icons = Progress()->CustomBadges;
  if (index < 0) return;
  if (index >= static_cast<int>(icons.size())) icons.resize(index + 1);  // made when there were fewer badges
  icons[index] = value;
}
