/*
 * Keeps a record for each level the player has reached, and works out from these where to go on.
 * Records lie in two lists, one for archived levels, in the order in which they were added; that
 * order later tells which level was unlocked last. Beside them stands one last played level for
 * the campaign and for each expansion. Continuing uses the records until a scope is finished, and
 * the last played level from then on.
 */
#include "game/flow/SaveData.h"

#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"

// ---- One level

std::vector<SaveData::LevelCompletionData>& SaveData::GetCompletionDataList(const LevelInterface& level) {
  // Look-ups and additions for a level both choose the list here, so a record is sought where it
  // was put. A level whose IsArchived changed would no longer find its old record.
  return level.IsArchived ? archiveCompletionData : levelCompletionData;
}

// The result points into a list and is invalid once that list grows or is cleared.
SaveData::LevelCompletionData* SaveData::GetLevelCompletionData(const LevelInterface& level) {
  const std::string id = level.LevelId();
  for (LevelCompletionData& record : GetCompletionDataList(level))
    if (record.levelId == id) return &record;
  return nullptr;
}

// Doesn't look for an existing record, so callers have to make sure there is none. A second one
// would be hidden from look-ups behind the first, yet still count in the sums.
void SaveData::CreateLevelCompletionData(const LevelInterface& level, std::vector<SolutionData> solutionData) {
  // An archived level starts as already shown on the level select; for others that is still to
  // come, and LevelsToUnlockOnSelect lists them until then.
  GetCompletionDataList(level).push_back({.levelId = level.LevelId(),
                                          .numSolutions = level.SolutionCount,
                                          .solutions = std::move(solutionData),
                                          .unlockedOnLevelSelect = level.IsArchived});
}

const SaveData::SolutionData* SaveData::GetLevelSolutionData(const LevelCompletionData& levelData,
                                                             const std::string& solutionId) {
  for (const SolutionData& solution : levelData.solutions)
    if (solution.solutionId == solutionId) return &solution;
  return nullptr;
}

void SaveData::SaveLevelData(const LevelInterface& level, const std::string& solutionId, bool forcePopulation) {
  // This id leaves the save entirely as it is, the last played level included.
  if (solutionId == "Forced") return;
  if (LevelCompletionData* record = GetLevelCompletionData(level)) {
    // With forcePopulation a level counts as solved without having been played. An empty id stands
    // for a skip and never counts as solved.
    bool isSolved = (level.Solved() || forcePopulation) && !solutionId.empty();
    // Flags are only ever added: a later run without a skip or a hint doesn't clear them.
    if (!isSolved) record->skipped |= level.SkippedUnsolved();
    else if (level.SolutionCount > 0 && !GetLevelSolutionData(*record, solutionId))
      record->solutions.push_back({solutionId});
    if (!level.IsRuzirEdoz()) record->hintUsed |= level.HintUsed();
  } else CreateLevelCompletionData(level);

  newGamePlus = TheLevels().GameCompleteCheck();
  Gameplay_GameState* play = GameManager::Instance()->GameplayState();
  // Filling in records and shuffled play don't move the place to go on, or the player would
  // continue at a level that was not reached in order.
  if (!forcePopulation && play && !play->ShuffleLevels()) UpdateLastPlayedLevel(level);
}

// ---- Many levels

std::vector<SaveData::LevelCompletionData> SaveData::AllLevelCompletionData() const {
  // These are copies, so changing them doesn't reach the save. Archived records come last.
  std::vector<LevelCompletionData> all = levelCompletionData;
  all.insert(all.end(), archiveCompletionData.begin(), archiveCompletionData.end());
  return all;
}

std::vector<SaveData::LevelCompletionData> SaveData::GetLevelCompletionData(const LevelList& levels,
                                                                            bool excludeCredits) const {
  std::vector<std::string> ids;
  for (LevelInterface* level : levels)
    if (!excludeCredits || !level->IsCredits) ids.push_back(level->LevelId());
  std::vector<LevelCompletionData> found = AllLevelCompletionData();
  // Filtering the records keeps their order in the save, whatever the order of `levels`.
  // LastUnlockedLevelIndex depends on that.
  std::erase_if(found, [&](const LevelCompletionData& record) { return !Helpers::Contains(ids, record.levelId); });
  return found;
}

std::vector<SaveData::LevelCompletionData> SaveData::GetLevelCompletionData(const std::vector<int>& levelIndices,
                                                                            bool excludeCredits) const {
  return GetLevelCompletionData(TheLevels().LevelInterfacesWith(levelIndices), excludeCredits);
}

bool SaveData::HasCampaignLevelCompletionData() const {
  return !GetLevelCompletionData(TheLevels().LevelInterfaces, false).empty();
}

void SaveData::AddFirstLevelToCompletionData() {
  if (LevelInterface* first = TheLevels().GetLevelInterface(0)) CreateLevelCompletionData(*first);
}

void SaveData::ResetLevelData() {
  levelCompletionData.clear();
  archiveCompletionData.clear();
  // This must follow the clearing, or the first level would get a second record.
  AddFirstLevelToCompletionData();
  lastPlayedLevels.clear();
  newGamePlus = seenMultipleSolutionTutorial = false;
  SaveSystem::SaveGame();
}

int SaveData::GetAllSolvedSolutionsCount() const {
  std::size_t count = 0;
  // Archived levels are left out, and ids count as recorded, without a cap by SolutionCount.
  for (const LevelCompletionData& record : levelCompletionData) count += record.solutions.size();
  return static_cast<int>(count);
}

int SaveData::GetLevelsCompletionPercentage(const LevelList& levels) const {
  std::size_t found = 0;
  for (const LevelCompletionData& record : GetLevelCompletionData(levels, false)) found += record.solutions.size();
  // Recorded ids count without the cap per level that LevelsCompletionInfo applies. 3 ids for 8
  // solutions give (300 + 7) / 8 = 38.
  return PercentageOf(static_cast<int>(found), LevelsCompletionInfo(levels).SolutionsCount());
}

// ---- Where to go on

void SaveData::UpdateLastPlayedLevel(const LevelInterface& level) {
  // For these the entry stays as it was. Completed levels are no place to go back to, and days and
  // archived levels belong to no scope here.
  if (level.Completed() || level.IsRuzirEdoz() || level.IsArchived) return;
  const DLCDetails* expansion = level.DLCDetails();
  const std::string key = expansion ? expansion->key : kCampaign;
  // Credits that aren't loaded are still entered like any other level.
  if (level.IsCredits && level.LevelIsLoaded())  // once they are seen, they are no place to go back to
    std::erase_if(lastPlayedLevels, [&](const LastPlayedLevel& last) { return last.key == key; });
  else if (LastPlayedLevel* entry = GetLastPlayedLevelEntry(key)) entry->levelId = level.LevelId();
  else lastPlayedLevels.push_back({key, level.LevelId()});
}

SaveData::LastPlayedLevel* SaveData::GetLastPlayedLevelEntry(const std::string& key) {
  for (LastPlayedLevel& last : lastPlayedLevels)
    if (last.key == key) return &last;
  return nullptr;
}

static const DLCDetails* Expansion(const std::string& scope) {
  DLCManager* expansions = GameManager::Instance()->DLCManager;
  return expansions ? expansions->GetDLCByKey(scope) : nullptr;
}

static bool IsCampaign(const std::string& scope) { return scope.empty() || scope == SaveData::kCampaign; }

int SaveData::LastUnlockedLevelIndex(const std::string& levelScopeKey) const {
  const DLCDetails* expansion = Expansion(levelScopeKey);
  // A key that is neither the campaign's nor a known expansion's gives 0, whereas
  // LastLevelPlayedIndex can answer -1.
  if (!expansion && !IsCampaign(levelScopeKey)) return 0;
  const LevelList& levels = expansion ? expansion->levelInterfaces : TheLevels().LevelInterfaces;
  // The campaign ends with its credits; an expansion may go on behind them.
  std::vector<LevelCompletionData> unlocked = GetLevelCompletionData(levels, !expansion);
  // Without any record the scope begins at its first level, which for an expansion need not have
  // index 0.
  if (unlocked.empty()) return levels.empty() ? 0 : levels.front()->LevelIndex;
  // The record added last decides, not the furthest level in the list: if levels 0, 2 and 1 were
  // recorded in that order, the answer is 1.
  LevelInterface* last = TheLevels().GetLevelInterface(unlocked.back().levelId);
  return last ? last->LevelIndex : 0;
}

int SaveData::LastLevelPlayedIndex(const std::string& levelScopeKey) {
  const DLCDetails* expansion = Expansion(levelScopeKey);
  LastPlayedLevel* last = GetLastPlayedLevelEntry(IsCampaign(levelScopeKey) ? kCampaign : levelScopeKey);
  // An expansion that has no entry yet falls back on its start level.
  const std::string id = last ? last->levelId : expansion ? expansion->GetStartLevelId() : "";
  LevelInterface* level = TheLevels().GetLevelInterface(id);
  // The -1 tells that no level was found; GetContinueIndex turns it into 0.
  return level ? level->LevelIndex : -1;
}

int SaveData::GetContinueIndex(const std::string& levelScopeKey) {
  const DLCDetails* expansion = Expansion(levelScopeKey);
  bool isFinished = expansion ? expansion->IsComplete() : newGamePlus;
  // While the scope is unfinished the player goes on at the newest level. Once it is finished that
  // would stay the same level each time, so the last played one counts.
  int index = isFinished ? LastLevelPlayedIndex(levelScopeKey) : LastUnlockedLevelIndex(levelScopeKey);
  // The index is checked against the levels that exist, so a place that can't be found leads back
  // to level 0.
  return index >= 0 && TheLevels().GetLevelInterface(index) ? index : 0;
}
