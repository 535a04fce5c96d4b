/*
 * Turns the save's records into progress figures, first for one level as members of
 * LevelInterface, then summed over a list of levels. Nothing is cached: each call goes through the
 * records again, so a change in the save shows at the next call. The sums cap what every level
 * adds, so surplus ids in one level can't make up for solutions missing in another.
 */
#include "game/flow/LevelsCompletionInfo.h"

#include <algorithm>

#include "game/flow/ChapterDetails.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"

// What was found before a level changed stays found, but counts for no more stars than there are.
static int SolutionsOf(const LevelInterface& level) {
  const SaveData::LevelCompletionData* record = level.GetLevelCompletionData();
  // With 5 recorded ids and a SolutionCount of 3 this gives 3.
  return record ? std::min(static_cast<int>(record->solutions.size()), level.SolutionCount) : 0;
}

// ---- With one level

SaveData::LevelCompletionData* LevelInterface::GetLevelCompletionData() const {
  // Null without a save as well as for a level without a record. The pointer leads into a list of
  // the save, so don't keep it while records are added or cleared.
  return SaveSystem::HasData() ? SaveSystem::data->GetLevelCompletionData(*this) : nullptr;
}

bool LevelInterface::IsUnlockedOnLevelSelect() const {
  const SaveData::LevelCompletionData* record = GetLevelCompletionData();
  return record && record->unlockedOnLevelSelect;
}

int LevelInterface::SolutionsFoundCount() const {
  // While the day's level is held here, the played day itself is asked. That count is not capped
  // by SolutionCount.
  if (m_level && IsRuzirEdoz()) {
    RuzirEdozDetails* day = GameManager::Instance()->PlayedRuzirEdoz();
    return day ? static_cast<int>(day->SolvedIds().size()) : 0;
  }
  return SolutionsOf(*this);
}

bool LevelInterface::AllSolutionsFound() const {
  // A level with nothing to find is done once it is unlocked. Comparing 0 with 0 would call it
  // done while it is still locked.
  return SolutionCount <= 0 ? IsUnlocked() : SolutionsFoundCount() >= SolutionCount;
}

bool LevelInterface::HintUsed() const {
  const SaveData::LevelCompletionData* record = GetLevelCompletionData();
  // The loaded level is asked first because the record learns of a hint only when the level is
  // saved.
  return (m_level && m_level->HintUsed()) || (record && record->hintUsed);
}

int LevelInterface::ChapterCompletionPercentage() const {
  return ChapterDetails.CompletionInfo().CompletionPercentage();
}

// ---- With several

LevelsCompletionInfo::LevelsCompletionInfo(const std::vector<int>& levelIndices)
    : m_levels(GameManager::Instance()->levelManager->LevelInterfacesWith(levelIndices)) {}

LevelsCompletionInfo ChapterDetails::CompletionInfo() const { return LevelsCompletionInfo(levelIndicesInChapter); }

LevelList LevelsCompletionInfo::UnlockedLevels() const {
  LevelList unlocked = m_levels;
  std::erase_if(unlocked, [](LevelInterface* level) { return !level->IsUnlocked(); });
  return unlocked;
}

LevelList LevelsCompletionInfo::LevelsToUnlockOnSelect() const {
  LevelList hidden = UnlockedLevels();
  std::erase_if(hidden, [](LevelInterface* level) { return level->IsUnlockedOnLevelSelect(); });
  return hidden;
}

LevelInterface* LevelsCompletionInfo::LastUnlockedLevel() const {
  LevelList unlocked = UnlockedLevels();
  // Last in the order of the list, not the one that was unlocked most recently.
  return unlocked.empty() ? nullptr : unlocked.back();
}

static bool IsUnsolved(const LevelInterface& level) {
  // Levels without solutions must be left out, or they would stay unsolved forever and
  // FirstUnsolvedLevel could stop at one.
  return level.SolutionCount > 0 && level.IsUnlocked() && SolutionsOf(level) == 0;
}

LevelInterface* LevelsCompletionInfo::FirstUnsolvedLevel() const {
  for (LevelInterface* level : m_levels)
    if (IsUnsolved(*level)) return level;
  return nullptr;
}

int LevelsCompletionInfo::UnsolvedCount() const {
  return static_cast<int>(
      std::count_if(m_levels.begin(), m_levels.end(), [](LevelInterface* level) { return IsUnsolved(*level); }));
}

int LevelsCompletionInfo::SolutionsCount() const {
  int count = 0;
  for (LevelInterface* level : m_levels) count += level->SolutionCount;
  return count;
}

int LevelsCompletionInfo::SolutionsFoundCount() const {
  int count = 0;
  for (LevelInterface* level : m_levels) count += SolutionsOf(*level);
  return count;
}

bool LevelsCompletionInfo::AllSolutionsFound() const {
  // The first test keeps a set with nothing to find from counting as complete, since 0 >= 0 holds.
  return SolutionsCount() > 0 && SolutionsFoundCount() >= SolutionsCount();
}

int LevelsCompletionInfo::CompletionPercentage() const {
  return std::clamp(PercentageOf(SolutionsFoundCount(), SolutionsCount()), 0, 100);
}

std::string LevelsCompletionInfo::CompletionPercentageString() const {
  int found = std::clamp(SolutionsFoundCount(), 0, SolutionsCount());
  return std::to_string(found) + "/" + std::to_string(SolutionsCount()) + " (" +
         std::to_string(CompletionPercentage()) + "%)";
}

// Adding whole - 1 rounds up in integers, so a first find shows at once: 1 of 300 gives (100 +
// 299) / 300 = 1, not 0. The test for whole also prevents a division by zero.
int PercentageOf(int part, int whole) { return whole > 0 ? (part * 100 + whole - 1) / whole : 0; }
