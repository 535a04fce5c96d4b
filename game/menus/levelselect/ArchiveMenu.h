#pragma once
#include "game/menus/levelselect/LevelSelect.h"

// The same for the daily levels of seasons past. All of them are open.
class ArchiveMenu : public LevelSelect {
 public:
  LocalizedText archiveTitle;  // the subtitle of all its seasons
  SETTINGS(LevelSelect, archiveTitle)

  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void CloseMenu() override;

 protected:
  void SetLevels() override;
  void SetMenuDetails() override;
  void SetupSections() override;
};
