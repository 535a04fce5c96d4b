// The cat's notebook, as the player opens, rubs and turns it.
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/audio/Music.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/hints/HintMenu.h"
#include "game/menus/hints/HintPage.h"
#include "game/menus/widgets/CleanableSurfaceUI.h"
#include "game/menus/widgets/DragObjectUI.h"
#include "tests/Account.h"
#include "tests/LongPlay.h"
#include "tests/OnEvent.h"
#include "tests/levels/DayPlayer.h"

namespace {

struct Hints : testing::Test {
  explicit Hints(With device = With::Mouse, const std::string& level = "Buttons")  // which has three pages
      : player(level, device, {1920, 1080}, std::getenv("SHOTS") != nullptr) {}

  LevelPlayer player;
  HintMenu& notebook = *MenuManager::Instance()->GetMenu<HintMenu>();
  int taken = 0;
  OnEvent<GameEvent_LevelHintTaken> onTaken{[this](GameEventData&) { ++taken; }};

  static void Look(const std::string& name) {
    if (std::getenv("SHOTS")) Player::Look(name);
  }
  void Open() {
    player.Arrive(GameStateType::Game);
    player.Pause();
    player.Arrive(GameStateType::Menu);
    player.Choose("Hint");
    player.Arrive(GameStateType::Hint);
  }
  void Close() {
    player.Choose("Close");
    player.Arrive(GameStateType::Menu);
    player.Choose("Resume");
    player.Arrive(GameStateType::Game);
    EXPECT_FALSE(Music::Instance()->QueuePaused()) << "the level has its music back";
  }
  void Turn(const SceneObject& control) {
    player.Click(control.Position().xy());
    player.Wait(0.7f);
  }
  float Clean(int page) {
    const auto& details = notebook.HintPages[page]->CleanableSurface->SurfaceDetails;
    return details ? details->CleanNormal : -1;
  }
  void Rub(int lines) {  // each half a unit high, from the top
    const Vec2 middle = notebook.HintPages[notebook.CurrentHintIndex()]->object().Position().xy();
    player.Point(player.At("Eraser"));
    player.Press();
    player.Point(middle + Vec2{-6.5f, 2.8f});  // outside
    for (int i = 0; i < lines; ++i)
      for (float side : {-6.5f, 6.5f}) player.Point(middle + Vec2{i % 2 ? -side : side, 2.8f - 0.5f * i});
    player.Release();
  }
};

TEST_F(Hints, CountAsTakenOnceHalfIsRubbedAway) {
  Open();
  Look("notebook");
  Rub(3);
  Look("notebook rubbed");
  EXPECT_GT(Clean(0), 0);
  EXPECT_LT(Clean(0), 0.5f);
  EXPECT_EQ(taken, 0);
  Rub(13);
  player.Wait(0.5f);
  Look("notebook seen");
  EXPECT_EQ(taken, 1);
  EXPECT_TRUE(player.Level()->Level()->HintUsed());
  Rub(13);
  EXPECT_EQ(taken, 1);
  EXPECT_GT(notebook.hintSeenIcon->LocalScale().y, 0.9f);
  Turn(*notebook.NextHintControl);
  EXPECT_EQ(notebook.hintSeenIcon->LocalScale().y, 0) << "not this one";
  Rub(13);
  EXPECT_EQ(taken, 2) << "each page counts";
}

TEST_F(Hints, AreAchievedWhenLookedUpAndWhenRubbedClean) {
  const Account account({{"HINTS_HUNTER", 96}});
  Open();
  Rub(8);
  EXPECT_EQ(account.Earned(), (Account::Names{"HINTS_USE_HINT", "HINTS_HUNTER"}));
  Rub(13);
  Rub(13);
  EXPECT_TRUE(account.Earned().contains("HINTS_ONE_CLEAN_PAGE")) << Clean(0);
}

TEST_F(Hints, StayAsTheyAreUntilAnotherLevels) {
  Open();
  Turn(*notebook.NextHintControl);
  Rub(13);
  const float clean = Clean(1);
  EXPECT_GT(clean, 0.5f);
  EXPECT_TRUE(Music::Instance()->QueuePaused());
  Close();
  Open();
  EXPECT_EQ(notebook.CurrentHintIndex(), 1);
  EXPECT_EQ(Clean(1), clean);
  Close();
  player.Solve();
  player.GoOn();
  player.Until("the next level",
               [&] { return player.Level()->LevelId() != "Buttons" && player.Level()->interactable(); });
  Open();
  EXPECT_EQ(notebook.CurrentHintIndex(), 0);
  EXPECT_FALSE(player.Level()->HintUsed());
  Turn(*notebook.NextHintControl);
  EXPECT_EQ(Clean(1), -1);
}

TEST_F(Hints, StayCountedWhenTheLevelBeginsAnew) {
  Open();
  Rub(13);
  Close();
  player.Pause();
  player.Arrive(GameStateType::Menu);
  player.Choose("Start Over");
  player.Arrive(GameStateType::Game);
  player.Until("it begins anew", [&] { return player.Level()->interactable(); });
  EXPECT_TRUE(player.Level()->HintUsed());
}

struct HintsOfSteps : Hints {
  HintsOfSteps() : Hints(With::Mouse, "Water Ballet") {}
};
TEST_F(HintsOfSteps, CountForEachStep) {
  Open();
  Rub(13);
  Close();
  const auto ballet = std::ranges::find(LevelSolution::All(), "Water Ballet", &LevelSolution::level);
  ballet->moves[0](player);
  player.Until("the next dance", [&] { return player.Thing("Ducks").IsActive(); });
  Open();
  EXPECT_EQ(notebook.hintSeenIcon->LocalScale().y, 0) << "not this one";
  Rub(13);
  EXPECT_EQ(taken, 2);
}

TEST_F(Hints, StayRubbedAlsoWhenThereAreMoreThanPages) {
  notebook.HintPages.resize(1);
  Open();
  Rub(13);
  const float clean = Clean(0);
  EXPECT_GT(clean, 0.5f);
  Close();
  Open();
  EXPECT_EQ(Clean(0), clean);
  EXPECT_EQ(player.log.warnings.size(), 1u) << "it is told";
  player.log.warnings.clear();
}

TEST_F(Hints, TurnByTheirCornersAndOneByOne) {
  Open();
  EXPECT_FALSE(notebook.PreviousHintControl->IsActive());
  auto drag = [&](const std::string& corner, Vec2 by) {
    const Vec2 from = player.At(corner);
    player.Point(from);
    player.Press();
    player.Point(from + by);
    player.Release();
  };
  drag("Corner", {-0.2f, 0});
  player.Wait(0.7f);
  EXPECT_EQ(notebook.CurrentHintIndex(), 0) << "not far enough";
  drag("Corner", {-1, 0.5f});
  notebook.NextHint();
  Look("notebook turning");
  player.Wait(0.7f);
  EXPECT_EQ(notebook.CurrentHintIndex(), 1) << "while one turns, the next one waits";
  EXPECT_EQ(Clean(0), -1);
  notebook.NextHint();
  player.Wait(0.7f);
  notebook.NextHint();
  player.Wait(0.7f);
  EXPECT_EQ(notebook.CurrentHintIndex(), 3);
  EXPECT_FALSE(notebook.NextHintControl->IsActive());
  drag("Back Corner", {1, 0});
  player.Wait(0.7f);
  EXPECT_EQ(notebook.CurrentHintIndex(), 2);
  drag("Back Corner", {0, 0});
  player.Wait(0.7f);
  EXPECT_EQ(notebook.CurrentHintIndex(), 1) << "a touch will do";
}

TEST_F(Hints, AreWholeAgainWhenShutWhileAPageTurns) {
  Open();
  notebook.NextHint();
  player.Frames(3);
  Close();
  Open();
  EXPECT_EQ(notebook.CurrentHintIndex(), 1);
  EXPECT_FALSE(notebook.PageFlipSurface->object().IsActive());
  Rub(13);
  EXPECT_EQ(taken, 1);
}

struct HintsByDevice : Hints, testing::WithParamInterface<With> {
  HintsByDevice() : Hints(GetParam()) {}
};
TEST_P(HintsByDevice, AreRubbedFree) {
  Open();
  const Vec2 middle = player.At("Page 1");
  for (int i = 0; i < 30 && taken == 0; ++i) {
    const Vec2 to = middle + Vec2{i / 2 % 2 ? 5.0f : -5.0f, 2.8f - 0.25f * i};
    if (GetParam() != With::Keys) {
      player.Try("Eraser", to);
      continue;
    }
    for (int steps = 0; steps < 4 && !GameCursor::Input()->IsPointerOverUIObject(player.Thing("Eraser")); ++steps)
      player.PressButton("E", ""), player.Wait(0.6f);
    player.CarryByKeys(to);
  }
  EXPECT_EQ(taken, 1);
  Close();
}
INSTANTIATE_TEST_SUITE_P(Each, HintsByDevice, kAllDevices, NameOf);

struct HintsOfLevel : Hints, testing::WithParamInterface<std::string> {
  HintsOfLevel() : Hints(With::Mouse, GetParam()) {}
};
TEST_P(HintsOfLevel, AreOpenedRubbedAndClosed) {
  Open();
  const auto solutions = std::ranges::count(LevelSolution::All(), GetParam(), &LevelSolution::level);
  const int pages = notebook.NumActiveHints();
  ASSERT_GE(pages, solutions) << "steps may have pages of their own";
  for (int page = 0; page < pages; ++page) {
    EXPECT_TRUE(notebook.HintPages[page]->HintImage->sprite);
    Rub(13);
    EXPECT_EQ(taken, page + 1);
    if (page + 1 < pages) Turn(*notebook.NextHintControl);
  }
  Close();
}
INSTANTIATE_TEST_SUITE_P(Each, HintsOfLevel, testing::ValuesIn(LevelSolution::Levels()),
                         [](const auto& level) { return PlainName(level.param); });

TEST(HintsOfDays, ShowAnotherDayInEachOfItsOrders) {
  DayPlayer player;
  for (const LevelInterface* day : player.Manager().levelManager->AllLevelInterfaces()) {
    if (!day->IsRuzirEdoz()) continue;
    SCOPED_TRACE(day->LevelId());
    player.Choose(*day);
    player.Begin(1);
    EXPECT_TRUE(player.Level()->HintAvailable());
    EXPECT_GE(player.Level()->HintImages().size(), day->SolutionCount);
    if (!day->ContentKey.starts_with("daily/"))
      EXPECT_EQ(player.Level()->HintImages(), player.Level()->Level()->Hints()) << "that is the campaign's";
    player.GoBack();
  }
}

}  // namespace
