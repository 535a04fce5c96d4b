#include "game/menus/levelselect/ArchiveMenu.h"

#include "engine/core/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/StackLayout.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(ArchiveMenu)

static ArchiveManager& Archive() { return *TheGame().ArchiveManager; }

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
  PileUpBundles();
}

// Many are pressed together, so that the pile stays below the levels.
void ArchiveMenu::PileUpBundles() {
  if (!bundles || !bundlePrefab) return;
  for (SceneObject* old : std::vector(bundles->object().Children())) DestroyNow(old);
  float height = 0;
  for (const ArchiveManager::ArchiveGroup& group : Archive().ArchiveGroups) {
    const SceneObject& bundle = *Instantiate(*bundlePrefab, &bundles->object());
    bundle.NeedInChildren<Label>(Inactive::Included).text = std::to_string(group.AvailableDate.Year());
    height += bundle.Need<RectTransform>().Size().y;
  }
  const float gaps = std::max(1.0f, static_cast<float>(bundles->object().Children().size()) - 1);
  bundles->object().Need<StackLayout>().spacing = std::min(0.0f, (bundles->Size().y - height) / gaps);
}

void ArchiveMenu::SetMenuDetails() {
  menuSubtitle->text = archiveTitle.Text();
  completionPercentageText->text = LevelsCompletionInfo(Levels).CompletionPercentageString();
  if (!bundles) return;
  constexpr float kSticksOut = 34, kSeconds = 0.35f;
  for (const SceneObject* bundle : bundles->object().Children())
    TheTweens.MoveLocalX(*bundle->Children().front(),
                         bundle->SiblingIndex() == ActiveSection().SectionIndex ? kSticksOut : 0, kSeconds,
                         {.ease = Ease::OutBack, .realTime = true});
}
