#include "game/menus/levelselect/ArchiveMenu.h"

#include "engine/ui/Label.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(ArchiveMenu)

static ArchiveManager& Archive() { return *GameManager::Instance()->ArchiveManager; }

// A season may have ended since.
void ArchiveMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  if (Levels.size() != Archive().ArchiveLevels().size()) Fill();
  LevelSelect::Setup(std::move(menuData));
}

// The title leads here, and so does a paused level.
void ArchiveMenu::CloseMenu() { Close(LevelInterface::Active() ? GameStateType::None : GameStateType::Title); }

void ArchiveMenu::SetLevels() { Levels = Archive().ArchiveLevels(); }

void ArchiveMenu::SetupSections() {
  Sections.clear();
  int start = 0;
  for (const ArchiveManager::ArchiveGroup& group : Archive().ArchiveGroups) {
    Sections.push_back({.SectionIndex = static_cast<int>(Sections.size()),
                        .TrackStartIndex = start,
                        .SectionTitle = group.GroupTitle,
                        .LocalizedTitle = group.LocalizedTitle,
                        .BackgroundColor = group.BackgroundColor,
                        .SectionLevels = group.Levels});
    start += static_cast<int>(group.Levels.size());
  }
}

void ArchiveMenu::SetMenuDetails() {
  menuSubtitle->text = archiveTitle.Text();
  completionPercentageText->text = LevelsCompletionInfo(Levels).CompletionString();
}
