#include "game/menus/levelselect/LevelSelect.h"

#include "engine/content/Texts.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/StableSort.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"
#include "game/menus/levelselect/LevelIcon.h"
#include "game/menus/levelselect/LevelsOverviewScrollbar.h"
#include "game/menus/levelselect/LevelsTrack.h"

REGISTER_COMPONENT(LevelSelect)

// ---- Its levels

void LevelSelect::Init(std::shared_ptr<::MenuData> menuData) {
  GameEventManager::AddEventListener<GameEvent_LevelSelected>(this, &LevelSelect::LevelSelected);
  m_dayInks = {menuTitle->color, menuSubtitle->color, completionPercentageText->color};
  Fill();
  Menu::Init(std::move(menuData));  // which also opens a menu that always has data
}

void LevelSelect::Fill() {
  SetLevels();
  levelsTrack->Init();
}

void LevelSelect::SetLevels() {
  Levels = TheGame().levelManager->LevelInterfaces;
  StableSort(Levels, [](const auto& a, const auto& b) { return a->LevelIndex < b->LevelIndex; });
}

void LevelSelect::OnTrackInit() {
  SetupSections();
  m_activeSection = -1;
  OnTrackUpdated();
}

void LevelSelect::SetupSections() {
  Sections.clear();
  for (int i = 0; i < levelsTrack->LevelCount(); ++i) {
    const LevelInterface& card = *levelsTrack->trackItems[i]->level;
    if (!card.IsChapter()) continue;
    const ChapterDetails& chapter = card.ChapterDetails;
    Sections.push_back({.SectionIndex = static_cast<int>(Sections.size()) + 1,
                        .TrackStartIndex = i,
                        .SectionTitle = chapter.chapterTitle,
                        .LocalizedTitle = chapter.localizedTitle,
                        .LocalizedSubtitle = chapter.localizedChapterLabel,
                        .BackgroundColor = card.ActiveBackgroundColor(),
                        .SectionLevels = TheGame().levelManager->LevelInterfacesWith(chapter.levelIndicesInChapter)});
  }
}

const LevelSelect::Section& LevelSelect::ActiveSection() const {
  static const Section none;
  return m_activeSection < 0 ? none : Sections[m_activeSection];
}

// ---- Its header and wall

void LevelSelect::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  levelsTrack->PrepareOpening();
  SetMenuHeader();
}

void LevelSelect::OnTrackUpdated() {
  int section = -1;
  for (const Section& each : Sections) section += each.TrackStartIndex <= levelsTrack->currentlyCenteredIndex;
  if (section >= 0 && std::exchange(m_activeSection, section) != section) SetMenuHeader();
  if (const Color wall = SectionBackgroundColor(); background && wall != Color{0, 0, 0, 0}) SetBackgroundColour(wall);
}

void LevelSelect::SetBackgroundColour(Color wall) {
  backgroundColor = background->color = wall;
  const float day = Clamp01(wall.r + wall.g + wall.b - 1.25f);  // 3 is white
  if (daylight) daylight->color.a = day;
  if (lamplight) lamplight->color.a = 1 - day;
  const std::array header{menuTitle, menuSubtitle, completionPercentageText};
  for (std::size_t i = 0; i < header.size(); ++i) header[i]->color = Lerp(nightInk, m_dayInks[i], day);
}

// While a chapter's card comes to the middle, the wall turns from the colour of the chapter before to its own.
Color LevelSelect::SectionBackgroundColor() const {
  const float at = levelsTrack->Position();
  for (std::size_t i = 1; i < Sections.size(); ++i) {
    const int card = Sections[i].TrackStartIndex;
    const float from = levelsTrack->ScrollIncrement(card - 1), to = levelsTrack->ScrollIncrement(card);
    if (from < to && at >= from && at <= to)
      return Lerp(Sections[i - 1].BackgroundColor, Sections[i].BackgroundColor, (at - from) / (to - from));
  }
  return ActiveSection().BackgroundColor;
}

void LevelSelect::SetMenuHeader() {
  if (!menuHeader) return;
  menuHeader->SetActive(ShowMenuHeader());
  if (!ShowMenuHeader()) return;
  SetMenuTitle();
  SetMenuDetails();
}

void LevelSelect::SetMenuTitle() {
  const std::string title = ActiveSection().LocalizedTitle.Text();
  menuTitle->text = title.empty() ? ActiveSection().SectionTitle : title;
}

void LevelSelect::SetMenuDetails() {
  const Section& section = ActiveSection();
  std::string label = section.LocalizedSubtitle.Text();
  if (label.empty())
    label = Texts::Get().Find("UI", "chapter_chapter" + std::to_string(section.SectionIndex)).value_or("");
  menuSubtitle->text = label;
  completionPercentageText->text = section.CompletionInfo().CompletionPercentageString();
}

// ---- Choosing

std::vector<RectTransform*> LevelSelect::GetActiveMenuItems() const {
  std::vector<RectTransform*> items = Menu::GetActiveMenuItems();
  constexpr int kReach = 3;
  for (int i = 0; i < levelsTrack->LevelCount(); ++i)
    if (!levelsTrack->Scrollable() || std::abs(i - levelsTrack->currentlyCenteredIndex) <= kReach)
      items.push_back(levelsTrack->trackItems[i]->object().Get<RectTransform>());
  return items;
}

RectTransform* LevelSelect::FirstItem() const {
  for (int i = levelsTrack->currentlyCenteredIndex; i >= 0 && i < levelsTrack->LevelCount(); --i)
    if (const LevelIcon& icon = *levelsTrack->trackItems[i]; icon.level->IsUnlocked() && !icon.level->IsChapter())
      return icon.object().Get<RectTransform>();
  return Menu::FirstItem();
}

void LevelSelect::BringIntoView(RectTransform& item) {
  if (const auto* icon = item.object().Get<LevelIcon>())
    levelsTrack->BringIntoView(levelsTrack->GetTrackIndexForLevel(icon->level->LevelIndex));
}

bool LevelSelect::StepChapter(Vec2 direction) {
  const auto* overview = object().GetInChildren<LevelsOverviewScrollbar>();
  const bool isMeant = std::abs(direction.x) > std::abs(direction.y) && overview &&
                       GameCursor::Input()->IsPointerOverUIObject(overview->object());
  if (!isMeant) return false;
  const int to = m_activeSection + (direction.x < 0 ? -1 : 1);
  constexpr float kSeconds = 0.4f;
  if (to >= 0 && to < static_cast<int>(Sections.size())) {
    levelsTrack->SmoothScrollToItem(Sections[to].TrackStartIndex, kSeconds);
    auto follow = [this, bar = Ref(overview->object().Get<RectTransform>())] {
      if (bar && GameCursor::Input()->IsPointerOverUIObject(bar->object())) LeadTo(bar);
    };
    TheTweens.Call(kSeconds, {this, follow}, {.realTime = true, .on = &object()});
  }
  StartCooldown();
  return true;
}

void LevelSelect::HandleInput() {
  using Input = InputHelpers;
  GameCursor* cursor = GameCursor::Input();
  const Vec2 direction = MenuManager::Instance()->Direction();
  if (direction != Vec2() && cursor && cursor->QuickSelectActive()) {
    cursor->Arrive();
    if (!StepChapter(direction)) SelectItemInDirection(direction);
  } else if (const float push = Input::InputNextObjAxis() - Input::InputPrevObjAxis(); push != 0) {
    levelsTrack->PushScroll(push);
  }
}

void LevelSelect::LevelSelected(GameEventData& data) {
  if (!IsActiveMenu() || !data.LevelInterface) return;
  SetInteractive(false);
  LevelManager& levels = *TheGame().levelManager;
  levels.StopGame(true);
  levels.levelIndex = data.LevelInterface->LevelIndex;
  if (Music* music = Music::Instance()) music->FadeMusic(0, 1, true, true, nullptr);
  constexpr float kPause = 1.5f;  // before a level that doesn't slide in
  auto play = [] { TheGame().SetGameState<Gameplay_GameState>(); };
  if (!data.LevelInterface->CancelTransition) return play();
  TheTweens.Call(kPause, {this, play}, {.realTime = true, .on = &object()});
}
