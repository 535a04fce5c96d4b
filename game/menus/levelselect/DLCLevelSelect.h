#pragma once
#include "game/menus/levelselect/LevelSelect.h"

struct DLCDetails;

// The same for the current expansion, in its own colours.
class DLCLevelSelect : public LevelSelect {
 public:
  SETTINGS(LevelSelect)

  void Refresh();  // another expansion is current
  std::string LevelScope() const override;
  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void SetActiveTheme() override;
  void ApplyThemeColors() override;

 protected:
  bool ShowMenuHeader() const override { return CurrentDLC(); }
  void SetLevels() override;
  void SetMenuTitle() override;
  void SetMenuDetails() override;
  void SetupSections() override;

 private:
  static DLCDetails* CurrentDLC();  // null for none
};
