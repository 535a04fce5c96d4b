// The level select, as a person uses it.
#include <cmath>

#include "engine/content/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Toggle.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTheme.h"
#include "game/menus/levelselect/DLCLevelSelect.h"
#include "game/menus/levelselect/LevelIcon.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/menus/levelselect/LevelsTrack.h"
#include "game/menus/levelselect/LoadingIcon.h"
#include "game/menus/levelselect/LockedStarIcon.h"
#include "game/menus/levelselect/SkipTooltip.h"
#include "tests/DevicePlayer.h"

namespace {

struct Selecting : DevicePlayer {
  explicit Selecting(With device = With::Mouse) : DevicePlayer(device) {}

  LevelSelect& menu = *MenuManager::Instance()->GetMenu<LevelSelect>();
  LevelsTrack& track = *menu.levelsTrack;

  // As if the player had come that far, and had seen so many levels on the track.
  void Reach(int levels, int seen) {
    SaveSystem::data->seenColourAssistPrompt = true;  // or Pencils wait for an answer
    for (int i = 0; i < levels; ++i) {
      const LevelInterface& level = *Manager().levelManager->LevelInterfaces[i];
      SaveSystem::data->SaveLevelData(level, "");
      level.GetLevelCompletionData()->unlockedOnLevelSelect = i < seen;
    }
  }
  // The campaign goes on with the same levels again.
  void Lengthen(int levels) {
    LevelList& campaign = Manager().levelManager->LevelInterfaces;
    for (int own = static_cast<int>(campaign.size()), i = own; i < levels; ++i) {
      auto& entry = *Instantiate(campaign[i % own]->object())->Get<LevelInterface>();
      entry.object().name = "Level " + std::to_string(i);
      entry.LevelIndex = i;
      campaign.push_back(&entry);
    }
    menu.Init(nullptr);
  }
  void Open() {
    Manager().SetGameState<Levels_GameState>();
    Arrive(GameStateType::Levels);
  }
  void Rest() {
    Wait(0.5f);
    Until("it rests", [&] { return track.Interactable() && !track.isScrolling; });
    Wait(1.2f);
  }
  int UnlockedCount() {
    return static_cast<int>(std::ranges::count_if(
        track.trackItems, [](LevelIcon* icon) { return icon->level->IsUnlockedOnLevelSelect(); }));
  }
  LevelIcon& Icon(int item) { return *track.trackItems[item]; }
  using DevicePlayer::At;
  Vec2 At(int item) { return Icon(item).object().Position().xy(); }
  ~Selecting() { EXPECT_EQ(log.errors, std::vector<std::string>()); }
};

// ---- From the title into a level and back, with one device alone

struct LevelSelectWalk : testing::TestWithParam<With> {
  Selecting player{GetParam()};

  // Keys and pad bring what they reach into view. For the others the row can be drawn along by any of its pictures.
  void DragIntoView(const SceneObject& item) {
    if (GetParam() != With::Mouse && GetParam() != With::Finger) return;
    const auto x = [&] { return item.Position().x; };
    for (int drags = 0; drags < 5 && std::abs(x()) > 8; ++drags) {
      const std::string picture = player.Icon(player.track.currentlyCenteredIndex).object().name;
      const Vec2 to = player.At(picture) + Vec2{x() > 0 ? -5.0f : 5.0f, 0};
      GetParam() == With::Finger ? player.DragByFinger(player.At(picture), to) : player.Drag(picture, to);
      player.Rest();
    }
  }
};

TEST_P(LevelSelectWalk, LeadsIntoALevel) {
  const int all = player.Manager().levelManager->LevelCount();
  player.Reach(all, all);
  for (const char* level : {"Pencils", "Pencil Case"}) {
    player.Open();
    player.Rest();
    DragIntoView(player.Thing(level));
    player.Choose(level);
    player.Until(level, [&] { return player.Level() && player.Level()->interactable(); });
    ASSERT_TRUE(player.Level());
    EXPECT_EQ(player.Level()->LevelId(), level);
    player.Manager().levelManager->GoToState(GameStateType::Title);
    player.Arrive(GameStateType::Title);
  }
  player.Open();
  player.Rest();
  player.Choose("Leave");
  player.Arrive(GameStateType::Title);
}

INSTANTIATE_TEST_SUITE_P(With, LevelSelectWalk, kAllDevices, NameOf);

TEST(LevelSelectMenu, LeadsFromAPausedLevelBackOrToAnother) {
  Selecting player;
  player.Reach(6, 6);
  player.Manager().levelManager->levelIndex = 1;
  player.Manager().SetGameState<Gameplay_GameState>();
  player.Until("a level runs", [&] { return player.Level() && player.Level()->interactable(); });
  for (bool leaves : {true, false}) {
    player.Manager().SetGameState<Menu_GameState>();
    player.Arrive(GameStateType::Menu);
    player.Open();
    player.Rest();
    if (!leaves) break;
    player.Click(player.At("Leave"));
    player.Arrive(GameStateType::Menu);
    EXPECT_EQ(player.Level()->LevelId(), "Pencils");
    player.Manager().ResumeGame();
    player.Arrive(GameStateType::Game);
    EXPECT_TRUE(player.Level()->interactable() && !player.Manager().Paused());
  }
  player.Click(player.At("Postcard"));
  player.Until("Postcard", [&] { return player.Level() && player.Level()->LevelId() == "Postcard"; });
  player.Until("it can be played", [&] { return player.Level()->interactable() && !player.Manager().Paused(); });
}

// ---- New levels

TEST(LevelSelectUnlocking, ShowsOneAfterTheOther) {
  Selecting player;
  player.Reach(5, 2);
  player.Open();
  std::vector<int> counts{player.UnlockedCount()};
  while (player.track.IsUnlocking()) {
    EXPECT_FALSE(player.menu.Interactive());
    player.Frames(1);
    if (player.UnlockedCount() != counts.back()) counts.push_back(player.UnlockedCount());
  }
  EXPECT_EQ(counts, (std::vector{3, 4, 5}));
  EXPECT_TRUE(player.menu.Interactive());
}

TEST(LevelSelectUnlocking, LeavesNoneOutInASlowFrame) {
  Selecting player;
  player.Reach(6, 1);
  player.track.levelUnlockScrollSpeed = 0.005f;
  player.Open();
  player.Frames(3);
  EXPECT_EQ(player.UnlockedCount(), 6);
  EXPECT_TRUE(player.track.Interactable());
}

TEST(LevelSelectUnlocking, IsSkippedByTheSecondPress) {
  Selecting player;
  player.Reach(6, 1);
  player.Open();
  player.Click({0, -4});
  EXPECT_TRUE(player.track.skipTooltip->Showing());
  EXPECT_LT(player.UnlockedCount(), 4);
  player.Click({0, -4});
  EXPECT_EQ(player.UnlockedCount(), 6);
  player.Wait(player.track.levelUnlockScrollSpeed + 0.1f);
  EXPECT_TRUE(player.track.Interactable());
  EXPECT_FALSE(player.track.skipTooltip->Showing());
}

TEST(LevelSelectUnlocking, GivesEachOfManyLevelsItsTime) {
  Selecting player;
  player.Reach(40, 1);
  player.Open();
  player.Wait(39 * player.track.levelUnlockScrollSpeed - 0.5f);
  EXPECT_TRUE(player.track.IsUnlocking());
  player.Wait(1);
  EXPECT_TRUE(player.track.Interactable());
  EXPECT_EQ(player.UnlockedCount(), 40);
}

TEST(LevelSelectUnlocking, SomeLevelsCostStars) {
  Selecting player;
  LevelInterface& third = *player.Manager().levelManager->LevelInterfaces[2];
  third.NumStarsReqToUnlock = 1;
  player.Reach(2, 2);
  player.menu.Init(nullptr);
  for (const bool hasStar : {false, true}) {
    if (hasStar) player.Icon(1).level->GetLevelCompletionData()->solutions = {{"Draggables_0"}};
    player.Open();
    player.Rest();
    player.Click(player.At(2));
    player.Rest();
    EXPECT_EQ(third.IsUnlockedOnLevelSelect(), hasStar);
    player.Click(player.At("Leave"));
    player.Arrive(GameStateType::Title);
  }
  player.menu.Init(nullptr);  // at the next start
  EXPECT_FALSE(player.Icon(2).lockedStarIcon->object().IsActiveItself());
}

TEST(LevelSelectUnlocking, OnlyStarsOfTheSameChapterCount) {
  Selecting player;
  const LevelList& levels = player.Manager().levelManager->LevelInterfaces;
  const int second = player.menu.Sections[1].TrackStartIndex;
  levels[second + 2]->NumStarsReqToUnlock = 1;
  player.Reach(second + 2, second + 2);
  levels[second + 1]->GetLevelCompletionData()->solutions = {{"Any"}};
  player.track.SetScrollToItem(0);  // that one was looked at last
  player.Open();
  EXPECT_TRUE(player.Icon(second + 2).isUnlockable);
}

// ---- Moving it

struct MovingTheTrack : testing::Test {
  Selecting player;
  MovingTheTrack() {
    player.Reach(6, 6);
    player.Lengthen(60);
    player.Open();
    player.track.SetScrollToItem(50);
    player.Rest();
  }
  void ExpectInTheMiddle(int item) {
    player.Rest();
    EXPECT_EQ(player.track.currentlyCenteredIndex, item);
    EXPECT_NEAR(player.At(player.track.currentlyCenteredIndex).x, 0, 0.02f);
  }
};

TEST_F(MovingTheTrack, ComesToRestWithALevelInTheMiddle) {
  const float pitch = player.At(51).x - player.At(50).x;
  player.Point({0.3f * pitch, 2});
  player.Press();
  player.Point({-0.3f * pitch, 2});
  player.Wait(0.3f);
  player.Release();
  ExpectInTheMiddle(51);
  player.hand.TurnWheel(-1);
  ExpectInTheMiddle(52);
  player.hand.TurnWheel(1);
  ExpectInTheMiddle(51);
}

TEST_F(MovingTheTrack, IsPushedAtTheEdgesOfTheScreen) {
  const float height = player.At(50).y;
  player.Point({8.7f, height});
  player.Wait(0.5f);
  EXPECT_TRUE(player.track.pushingScroll);
  player.Point({0, height});
  EXPECT_FALSE(player.track.pushingScroll);
  player.Rest();
  const int reached = player.track.currentlyCenteredIndex;
  EXPECT_GT(reached, 50);
  player.Point({8.7f, height});
  player.Wait(12);
  const int last = static_cast<int>(player.Manager().levelManager->LevelInterfaces.size()) - 1;
  EXPECT_EQ(player.track.currentlyCenteredIndex, last - 2) << "the last two stay beside the middle";
  const float end = player.track.Position();
  player.Wait(0.5f);
  EXPECT_EQ(player.track.Position(), end) << "it lies still there, though the hand still pushes";
}

TEST_F(MovingTheTrack, IsNotPushedByAHandThatRestedThereBefore) {
  player.Manager().Back();
  player.Arrive(GameStateType::Title);
  player.Point({8.7f, player.At(50).y});
  player.Open();
  player.Wait(1);
  EXPECT_EQ(player.track.currentlyCenteredIndex, 50);
}

TEST_F(MovingTheTrack, FollowsTheKeysFromLevelToLevel) {
  player.Point(player.At(50));
  for (int item = 51; item < 56; ++item) {
    player.hand.PressKey("D"), player.Frames(3), player.hand.ReleaseKey("D");
    player.Wait(0.7f);
    EXPECT_TRUE(GameCursor::Input()->IsPointerOverUIObject(player.Icon(item).object())) << item;
  }
  player.hand.PressKey("Q"), player.Wait(0.5f), player.hand.ReleaseKey("Q");
  player.Rest();
  EXPECT_LT(player.track.currentlyCenteredIndex, 53) << "pushed to the left";
}

// ---- What it tells

TEST(LevelSelectHeader, TurnsFromChapterToChapterWithItsWall) {
  Selecting player;
  player.Reach(6, 6);
  LevelInterface& second = *player.Manager().levelManager->LevelInterfaces[4];
  second.LevelType = LevelType::Chapter;
  second.ChapterDetails = {.chapterTitle = "The Second"};
  player.Lengthen(12);
  player.Open();
  player.Rest();
  auto title = [&] { return player.menu.menuTitle->text; };
  player.track.SetScrollToItem(3);
  EXPECT_EQ(title(), "The Desk");
  const Color first = player.menu.background->color;
  EXPECT_EQ(first, player.Icon(0).level->BackgroundColor);
  player.track.SetScrollToItem(4);
  EXPECT_EQ(title(), "The Second");
  EXPECT_EQ(player.menu.menuSubtitle->text, "Chapter 2");
  EXPECT_EQ(player.menu.background->color, second.BackgroundColor);
}

TEST(LevelSelectHeader, HasRoomForEveryLanguage) {
  Selecting player;
  player.Open();
  player.Rest();
  for (std::size_t i = 0; i < Texts::Get().Locales().size(); ++i) {
    Texts::Get().Select(static_cast<int>(i));
    player.track.skipTooltip->Show(true);
    player.Frames(2);
    for (const Label* label : player.menu.object().AllInChildren<Label>())
      EXPECT_LE(label->PreferredWidth(), label->Area().Size().x + 1)
          << Texts::Get().Locales()[i].code << ": \"" << label->text << "\" gets smaller than its neighbours";
  }
}

TEST(LevelSelectStars, AreLitForWhatWasFound) {
  Selecting player;
  player.Reach(3, 3);
  player.Icon(1).level->GetLevelCompletionData()->solutions = {{"Draggables_1"}};
  player.Point({0, -3});
  player.Open();
  player.Rest();
  std::string shown;
  for (const Toggle* star : player.Icon(1).stars->object().AllInChildren<Toggle>()) shown += star->IsOn() ? '*' : '.';
  EXPECT_EQ(shown, "*.");
  EXPECT_TRUE(player.menu.completionPercentageText->text.starts_with("1/"))
      << player.menu.completionPercentageText->text;
}

TEST(LevelSelectStars, PeekOutUnderTheHand) {
  Selecting player;
  player.Reach(3, 3);
  player.Point({0, -3});
  player.Open();
  player.Rest();
  const auto isOut = [&](int item) { return player.Icon(item).stars->AnchoredPosition().y > 0; };
  EXPECT_FALSE(isOut(1)) << "they are behind the picture";
  for (const int item : {1, 5}) {
    player.Point(player.At(item));
    player.Wait(1);
    EXPECT_EQ(isOut(item), item == 1) << "but not those of a locked level";
  }
}

TEST(LevelSelectStars, OfANewLevelPeekOutUnderAHandThatWaitsThere) {
  Selecting player;
  player.Reach(3, 2);
  player.Open();
  player.Point(player.At(2));
  EXPECT_TRUE(player.track.IsUnlocking());
  player.Rest();
  EXPECT_GT(player.Icon(2).stars->AnchoredPosition().y, 0);
}

TEST(LevelSelectStars, AreAlwaysOutForFingers) {
  Selecting player(With::Finger);
  player.Reach(3, 3);
  player.Choose("Levels");
  player.Arrive(GameStateType::Levels);
  player.Rest();
  EXPECT_GT(player.Icon(1).stars->AnchoredPosition().y, 0);
}

TEST(LoadingIcon, RocksUntilItIsSwitchedOff) {
  Selecting player;
  SceneObject& object = *NewObject("Loading");
  object.SetActive(false);
  auto& icon = *object.Add<LoadingIcon>();
  icon.loadingIcon = &object;
  icon.ajarAngle = 20;
  object.SetActive(true);
  for (const float angle : {20, 0, 20}) {
    player.Wait(1.5f);
    EXPECT_NEAR(object.LocalRotation(), angle, 0.1f);
    player.Wait(0.5f);
  }
  object.SetActive(false);
  icon.AdjustIconTilt(0.75f);
  player.Wait(2);
  EXPECT_NEAR(object.LocalRotation(), 5, 0.1f);
}

// ---- The same menu for an expansion

TEST(LevelSelectOfAnExpansion, ShowsTheCurrentOneInItsColours) {
  Selecting player;
  const LevelList levels = player.Manager().levelManager->LevelInterfaces;
  DLCManager& expansions = *player.Manager().DLCManager;
  expansions.DLCInfo = {{.key = "Attic", .name = "The Attic", .levelInterfaces = {levels[1], levels[2]}},
                        {.key = "Garden", .name = "The Garden", .levelInterfaces = {levels[4]}}};
  auto& menu = *MenuManager::Instance()->GetMenu<DLCLevelSelect>();
  EXPECT_EQ(menu.levelsTrack->LevelCount(), 0) << "none is current";
  expansions.DLCMenuSelected("Attic");
  player.Arrive(GameStateType::DLCLevels);
  EXPECT_EQ(menu.levelsTrack->LevelCount(), 2);
  EXPECT_EQ(menu.menuTitle->text, "The Attic");
  EXPECT_EQ(menu.completionPercentageText->text,
            "0/" + std::to_string(levels[1]->SolutionCount + levels[2]->SolutionCount) + " (0%)");
  expansions.SetCurrentDLC("Garden");
  EXPECT_EQ(menu.levelsTrack->LevelCount(), 1);
  EXPECT_EQ(menu.background->color, menu.Themes[1]->backgroundColor);
  EXPECT_TRUE(menu.Themes[1]->object().IsActive() && !menu.Themes[0]->object().IsActive());
  const Color ink = menu.Themes[1]->normalColor;
  EXPECT_EQ(menu.menuTitle->color, ink);
  EXPECT_EQ(menu.menuHeader->GetInChildren<Image>()->color, ink);
  EXPECT_EQ(menu.closeButton->colors.normal, ink);
  EXPECT_EQ(menu.levelsTrack->trackItems[0]->border->color, ink);
  EXPECT_EQ(menu.levelsTrack->trackItems[0]->stars->object().GetInChildren<Image>()->color, ink);
}

}  // namespace
