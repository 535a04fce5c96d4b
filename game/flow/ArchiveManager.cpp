/*
 * Builds the archive's groups from two sources, those set in content and those of special events
 * that have ended, then flattens them into one level list that the lookups walk. At the start the
 * content groups are put aside, the list is built and old save records are converted, in that
 * order, since the conversion goes through the flat list. Without save data the start stops before
 * building. Levels are matched by LevelIndex, and a level may stand in several groups.
 */
#include "game/flow/ArchiveManager.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/maths/StableSort.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"

REGISTER_COMPONENT(ArchiveManager)

// Solutions of the seasonal levels of older saves, which kept them among the other levels. All of them are granted.
static const std::map<std::string, std::vector<std::string>> kLegacySolutions = {
    {"Frostmantle_Cookies", {"RowColSets_0", "RowColSets_1", "RowColSets_2"}},
    {"Frostmantle_Popcorn", {"TopRow_1"}},
    {"Frostmantle_Wreath", {"SymmetricalPlaceables_0"}},
    {"Frostmantle_Presents (Stacked)", {"Stacked-Boxes_0"}},
    {"Frostmantle_Cookies (Jigsaw)", {"Match-Candy-Cane_0"}},
    {"Frostmantle_Ornament Box", {"BulbsBox_0"}},
    {"Shellbright Broken Eggs", {"Egg-#1-(Center)-Draggables_0"}},
    {"Shellbright Egg Cups", {"Shuffleables-Eggs_0", "Shuffleables-Eggs_1", "Shuffleables-Eggs_2"}},
    {"Shellbright Fridge", {"EggsContainable_0"}},
    {"Shellbright PaintedEggs", {"RowColSets_0", "RowColSets_1"}},
};

void ArchiveManager::Started() {
  // Kept before the check for save data, because Init starts from this copy whenever it is called.
  m_initialArchiveGroups = ArchiveGroups;
  if (!SaveSystem::HasData()) return;
  Init();
  MigrateArchiveData();
}

void ArchiveManager::Init() {
  // Starting from the content groups keeps a second call from adding the event groups twice.
  ArchiveGroups = m_initialArchiveGroups;
  for (RuzirEdozSpecialEvent* event : GameManager::Instance()->RuzirEdozManager->specialEvents)
    if (event->endDate <= GameManager::Instance()->DailyDate()) AddGroupOf(*event);
  StableSort(ArchiveGroups,
             [](const ArchiveGroup& a, const ArchiveGroup& b) { return a.AvailableDate > b.AvailableDate; });

  // Filled only after the sorting, so that the next level follows the order of the groups.
  m_allArchiveLevels.clear();
  for (const ArchiveGroup& group : ArchiveGroups)
    m_allArchiveLevels.insert(m_allArchiveLevels.end(), group.Levels.begin(), group.Levels.end());
}

void ArchiveManager::AddGroupOf(const RuzirEdozSpecialEvent& event) {
  GameManager& game = TheGame();
  ArchiveGroup group{event.eventTitle, event.localizedTitle, {}, event.endDate, event.archiveBackgroundColor};
  // An event of three days looks at its start date plus 0, 1 and 2 days.
  for (int day = 0; day < event.DayCount(); ++day) {
    RuzirEdozDetails details = game.RuzirEdozManager->GetRuzirEdozDetailsAtDate(event.startDate.PlusDays(day));
    if (!details.IsPlayable()) continue;
    // What any other day can bring goes on doing so.
    LevelInterface* level = game.levelManager->GetLevelInterface(details.levelIndex);
    if (level && level->IsHolidayDaily()) group.Levels.push_back(level);
  }
  if (!group.Levels.empty()) ArchiveGroups.push_back(group);
  else LogInfo("Something went wrong: No Levels were found for " + event.eventTitle + " when building ArchiveGroup");
}

// ---- Its levels

static LevelList::const_iterator Find(const LevelList& levels, const LevelInterface& wanted) {
  // Compares the index and not the pointer, so another LevelInterface with the same index is found
  // too.
  return std::find_if(levels.begin(), levels.end(),
                      [&](LevelInterface* level) { return level->LevelIndex == wanted.LevelIndex; });
}

LevelInterface* ArchiveManager::GetArchiveLevel(const LevelInterface& level) const {
  auto found = Find(m_allArchiveLevels, level);
  return found == m_allArchiveLevels.end() ? nullptr : *found;
}

// A level may occur several times: the first one counts, or two of them would follow each other for ever.
int ArchiveManager::GetNextArchiveLevelIndex(const LevelInterface& currentLevel) const {
  // With the indices 7, 7, 9, 7, 12, level 7 leads to 9; 9 skips the later 7, whose first place is
  // before it, and leads to 12; 12 gives -1. So does a level that isn't in the list.
  for (auto next = Find(m_allArchiveLevels, currentLevel); next != m_allArchiveLevels.end(); ++next)
    if ((*next)->LevelIndex != currentLevel.LevelIndex && Find(m_allArchiveLevels, **next) == next)
      return (*next)->LevelIndex;
  return -1;
}

void ArchiveManager::MigrateArchiveData() {
  SaveData& save = *SaveSystem::data;
  for (LevelInterface* level : m_allArchiveLevels) {
    const std::string id = level->LevelId();
    if (level->IsUnlocked()) continue;
    // Nothing erased means that the save has no record of this level, so it stays locked.
    // Otherwise the old record must go before a new one is created below.
    if (!std::erase_if(save.levelCompletionData, [&](auto& record) { return record.levelId == id; })) continue;
    std::vector<SaveData::SolutionData> solutions;
    if (auto known = kLegacySolutions.find(id); known != kLegacySolutions.end())
      for (const std::string& solution : known->second) solutions.push_back({solution});
    // A level without an entry in the table still gets its record, with no solutions.
    save.CreateLevelCompletionData(*level, solutions);
  }
}
