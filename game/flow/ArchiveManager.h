#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/Component.h"
#include "engine/maths/DateTime.h"
#include "game/flow/LevelList.h"

class RuzirEdozSpecialEvent;

// The archive: the daily levels of seasons past, in groups, the newest first.
class ArchiveManager : public Component {
 public:
  static constexpr int startOrder = -5;  // after the daily puzzle, whose events it lists

  struct ArchiveGroup {
    std::string GroupTitle;
    LocalizedText LocalizedTitle;
    LevelList Levels;
    DateTime AvailableDate;
    Color BackgroundColor{0, 0, 0, 0};  // of the archive's screen
    RECORD(GroupTitle, LocalizedTitle, Levels, AvailableDate, BackgroundColor)
  };

  std::vector<ArchiveGroup> ArchiveGroups;  // in content, those that no event of the daily puzzle gives
  SETTINGS(Component, ArchiveGroups)

  const LevelList& ArchiveLevels() const { return m_allArchiveLevels; }    // group after group
  LevelInterface* GetArchiveLevel(const LevelInterface& level) const;      // null when the archive doesn't have it
  int GetNextArchiveLevelIndex(const LevelInterface& currentLevel) const;  // -1 after the last one
  void Init();                                                             // builds the groups anew

 protected:
  void Started() override;

 private:
  void AddGroupOf(const RuzirEdozSpecialEvent& event);
  void MigrateArchiveData();

  std::vector<ArchiveGroup> m_initialArchiveGroups;
  LevelList m_allArchiveLevels;
};
