#pragma once
#include "game/menus/levelselect/LevelSelect.h"

// The same for the daily levels of seasons past. All of them are open.
class ArchiveMenu : public LevelSelect {
 public:
  LocalizedText archiveTitle;  // the subtitle of all its seasons
  Ref<RectTransform> bundles;  // a StackLayout: one for each season, the newest on top; may be empty
  Template bundlePrefab;       // with a Label for its year, below what sticks out while the season is looked at
  SETTINGS(LevelSelect, archiveTitle, bundles, bundlePrefab)

  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void CloseMenu() override;

 protected:
  void SetLevels() override;
  void SetMenuDetails() override;
  void SetupSections() override;

 private:
  void PileUpBundles();
};
