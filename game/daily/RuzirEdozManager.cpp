#include "game/daily/RuzirEdozManager.h"

#include "engine/core/Log.h"
#include "engine/maths/Random.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(RuzirEdozManager)

void RuzirEdozManager::Init(DateTime date, const RuzirEdozSequenceDetails&, bool resetHistory) {
  if (!SaveSystem::HasData()) return;
  m_dailyDate = date;
  RuzirEdozData& progress = SaveSystem::data->ruzirEdozProgress;
  if (resetHistory) progress.CompleteCount = 0, progress.m_ruzirEdozHistory.clear();
  if (RuzirEdoz()) return;
  RuzirEdozDetails today = GetRuzirEdozDetailsAtDate(date);
  if (!today.IsPlayable()) return;
  std::vector<RuzirEdozDetails>& history = progress.m_ruzirEdozHistory;
  history.push_back(today);
  if (history.size() > RuzirEdozData::kMaxHistoryLength) history.erase(history.begin());
}

LevelList RuzirEdozManager::GetRuzirEdozLevels(bool includeHolidays) const {
  LevelManager* levels = GameManager::Instance()->levelManager;
  LevelList found;
  for (LevelInterface* level : ruzirEdozInterfaces.empty() && levels ? levels->LevelInterfaces : ruzirEdozInterfaces)
    if (level->IsRandomizable || (includeHolidays && level->IsHolidayDaily())) found.push_back(level);
  return found;
}

RuzirEdozDetails RuzirEdozManager::GetRuzirEdozDetailsAtDate(DateTime date) const {
  RuzirEdozDetails details;
  details.dateString = date.Text();
  for (LevelInterface* level : GetRuzirEdozLevels(true))
    if (!details.levelIndex && level->IsTodaysHolidayDaily(date)) details.levelIndex = level->LevelIndex;
  details.levelRandomSeed = static_cast<int>(std::min(TheRandom.Unit() * 2147483648.0, 2147483647.0));
  return details;
}

RuzirEdozDetails* RuzirEdozManager::GetRuzirEdozHistoryAtDate(const std::string& dateString) const {
  if (!SaveSystem::HasData()) return nullptr;
  for (RuzirEdozDetails& details : SaveSystem::data->ruzirEdozProgress.m_ruzirEdozHistory)
    if (details.dateString == dateString) return &details;
  return nullptr;
}

int RuzirEdozManager::DailyCompleteCount() const {
  return SaveSystem::HasData() ? SaveSystem::data->ruzirEdozProgress.CompleteCount : 0;
}

bool RuzirEdozManager::IsDailyAvailable() const { return RuzirEdoz() && RuzirEdoz()->IsPlayable(); }
bool RuzirEdozManager::IsDailyComplete() const { return RuzirEdoz() && RuzirEdoz()->IsComplete(); }
bool RuzirEdozManager::ShowDailyNotification() const {
  return !SaveSystem::IsFirstPlay() && RuzirEdoz() && !RuzirEdoz()->IsOpened();
}

void RuzirEdozManager::OnRuzirEdozOpened(const std::string&) {
  if (!RuzirEdoz() || RuzirEdoz()->opened) return;
  RuzirEdoz()->opened = true;
  SaveSystem::SaveGame();
}

void RuzirEdozManager::OnRuzirEdozComplete(RuzirEdozDetails& day, const std::string& solutionId) {
  LevelInterface* level = LevelInterface::Active();
  std::vector<std::string>& found = day.solutionIds;
  if (!level || Helpers::Contains(found, solutionId)) return;
  LogInfo("OnRuzirEdozComplete: " + level->LevelId() + " Solution: " + solutionId + " on " + day.dateString +
          " with seed: " + std::to_string(day.levelRandomSeed));
  found.push_back(solutionId);
  if (!day.complete && static_cast<int>(found.size()) >= level->SolutionCount) {
    day.complete = true;
    ++SaveSystem::data->ruzirEdozProgress.CompleteCount;
  }
  SaveSystem::SaveGame();
}
