#include "game/menus/levelselect/DLCLevelSelect.h"

#include "engine/content/Texts.h"
#include "engine/maths/StableSort.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/menus/MenuTheme.h"
#include "game/menus/levelselect/LevelsTrack.h"

REGISTER_COMPONENT(DLCLevelSelect)

static DLCManager* Expansions() { return GameManager::Instance()->DLCManager; }

DLCDetails* DLCLevelSelect::CurrentDLC() { return Expansions() ? Expansions()->CurrentDLC() : nullptr; }

std::string DLCLevelSelect::LevelScope() const { return CurrentDLC() ? CurrentDLC()->key : ""; }

void DLCLevelSelect::Setup(std::shared_ptr<::MenuData> menuData) {
  const LevelInterface* active = LevelInterface::Active();
  if (const DLCDetails* played = active ? active->DLCDetails() : nullptr; played && !CurrentDLC())
    Expansions()->SetCurrentDLC(played->key);
  LevelSelect::Setup(std::move(menuData));
}

void DLCLevelSelect::Refresh() {
  Fill();
  SetActiveTheme();
}

// ---- Its levels. Without an expansion it keeps what it had.

void DLCLevelSelect::SetLevels() {
  if (!CurrentDLC()) return;
  Levels = CurrentDLC()->levelInterfaces;
  StableSort(Levels, [](const auto& a, const auto& b) { return a->LevelIndex < b->LevelIndex; });
}

void DLCLevelSelect::SetupSections() {
  if (const DLCDetails* dlc = CurrentDLC())
    Sections = {{.SectionTitle = dlc->key, .LocalizedTitle = dlc->localizedName, .SectionLevels = Levels}};
}

// ---- Its look

void DLCLevelSelect::SetMenuTitle() { menuTitle->text = CurrentDLC()->GetLocalizedName(); }

void DLCLevelSelect::SetMenuDetails() {
  menuSubtitle->text = Texts::Get().Find("UI", "menu_DLC").value_or("DLC");
  completionPercentageText->text = ActiveSection().CompletionInfo().CompletionPercentageString();
}

void DLCLevelSelect::SetActiveTheme() {
  m_currentThemeIndex = std::max(0, Expansions()->GetCurrentDLCIndex());
  LevelSelect::SetActiveTheme();
}

void DLCLevelSelect::ApplyThemeColors() {
  const MenuTheme& theme = *ActiveTheme();
  backgroundColor = theme.backgroundColor;
  if (background) background->color = theme.backgroundColor;
  const Color ink = theme.normalColor;
  levelsTrack->SetThemeColors(ink, theme.highlightedColor, theme.selectedColor);
  for (Label* text : menuHeader->AllInChildren<Label>(Inactive::Included)) text->color = ink;
  for (Image* picture : menuHeader->AllInChildren<Image>(Inactive::Included))
    picture->color = {ink.r, ink.g, ink.b, picture->color.a};
  for (Button* button : menuHeader->AllInChildren<Button>()) SetButtonColor(*button);
  if (closeButton) SetButtonColor(*closeButton);
}
