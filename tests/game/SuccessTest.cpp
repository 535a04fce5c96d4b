// What follows a solved level: its stars, and the bar that offers what to do next.
#include <random>

#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Toggle.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/success/LevelCompletionStar.h"
#include "game/menus/success/LevelSuccess.h"
#include "game/menus/success/ReplayMenu.h"
#include "game/menus/success/RetryMenu.h"
#include "game/objects/LevelObject.h"
#include "tests/LongPlay.h"
#include "tests/levels/LevelPlayer.h"

namespace {

class Winner : public LevelPlayer {
 public:
  using LevelPlayer::LevelPlayer;

  RetryMenu& Bar() { return *MenuManager::Instance()->GetMenu<RetryMenu>(); }
  bool IsAsking() { return MenuManager::Instance()->ModalActive(); }
  GameStateType State() { return Manager().GameState->GameStateType(); }
  bool ShowsStars() {
    return std::ranges::any_of(Thing("Earned Stars").Children(), [](const SceneObject* star) {
      const SceneObject& paper = star->Get<Toggle>()->TargetGraphic()->object();
      return star->LocalScale().x > 0 && !Helpers::PointIsOutOfBounds(paper.Position().xy());
    });
  }
  void Skip() {
    Choose("Pause");
    Until("the pause", [&] { return State() == GameStateType::Menu && !MenuManager::Instance()->IsTransitioning(); });
    Wait(0.5f);
    Choose("Skip");
  }
  void AwaitBar(RetryMenu::MenuState state) {
    Until("the bar moves", [&] { return Bar().IsActiveMenu() && Bar().State() == state; });
    Wait(0.5f);
  }
};

// ---- The bar

struct AfterLevel : testing::TestWithParam<With> {};

TEST_P(AfterLevel, OffersEveryWayOn) {
  using enum RetryMenu::MenuState;
  Winner player("Pencils", GetParam());
  player.Solve();
  player.Until("it tells of the other solution", [&] { return player.IsAsking(); });
  player.Wait(0.5f);
  player.Choose("Confirm");
  player.AwaitBar(Showing);

  // It makes room for who wants to look at the pencils, and comes back.
  const SceneObject& button = player.Thing("Another Way");
  const auto pressBesideIt = [&] {
    GetParam() == With::Keys ? player.PressButton("Down", "") : player.Try("Tomato Pencil", {-3, 2});
  };
  pressBesideIt();
  player.AwaitBar(Minimized);
  EXPECT_TRUE(Helpers::PointIsOutOfBounds(button.Position().xy()));
  pressBesideIt();
  player.AwaitBar(Showing);
  EXPECT_FALSE(Helpers::PointIsOutOfBounds(button.Position().xy()));

  player.Choose("Another Way");
  player.Until("it begins again", [&] { return player.Level()->interactable(); });
  EXPECT_EQ(player.Level()->LevelId(), "Pencils");
  EXPECT_EQ(player.Level()->GetPlacedObjectsCount(), 0);
  player.Wait(1);
  player.Solve(1);
  player.AwaitBar(Showing);
  EXPECT_FALSE(player.IsAsking()) << "it has told of that";
  EXPECT_FALSE(button.IsActive()) << "there is no other way left";

  player.Choose("Pause Game");
  player.Until("pausing", [&] { return player.State() == GameStateType::Menu; });
  player.Wait(1);
  player.Manager().ResumeGame();
  player.GoOn();
  player.GoesOnTo("Picture Blocks");
  player.Until("it can be played", [&] { return player.Level()->interactable(); });
  EXPECT_FALSE(player.Bar().object().IsActive());
}

INSTANTIATE_TEST_SUITE_P(With, AfterLevel, kAllDevices, NameOf);

TEST(SolvedLevel, HasAWayOnWhateverThePlayerPresses) {
  for (int round = 0; round < (HasTimeForLongPlays() ? 12 : 2); ++round) {
    SCOPED_TRACE("round " + std::to_string(round));
    Winner player("Pencils");
    std::minstd_rand random(round);
    auto upTo = [&](int most) { return static_cast<int>(random() % (most + 1)); };
    player.Solve();
    const LevelInterface* const solved = player.Level();
    for (int i = 0; i < 40 && player.Level() == solved; ++i) {
      const char* const keys[] = {"Escape", "Space", "E", "D", "Backspace"};
      const char* const key = keys[upTo(4)];
      player.hand.MoveMouse(Player::OnScreen({upTo(160) * 0.1f - 8, upTo(1) ? -4.2f : upTo(90) * 0.1f - 4.5f}));
      upTo(2) ? player.hand.PressMouse() : player.hand.PressKey(key);
      player.Frames(1 + upTo(10));
      player.hand.ReleaseMouse();
      player.hand.ReleaseKey(key);
      player.Frames(upTo(30));
    }
    auto goesOn = [&] { return player.Level() != solved || solved->interactable(); };  // or it is played again
    for (int tries = 0; tries < 10 && !goesOn(); ++tries) {
      const GameStateType state = player.State();
      if (state == GameStateType::Settings || state == GameStateType::Levels) player.Manager().Back();
      else if (state == GameStateType::Menu) player.Manager().ResumeGame();
      else if (player.IsAsking()) player.Choose("Confirm");
      else if (player.Bar().IsReady()) player.Choose("Next Level");
      else player.Click({0, 2});
      player.Wait(2);
    }
    EXPECT_TRUE(goesOn());
  }
}

TEST(SolvedLevel, StandsFreeBeforeItIsPraised) {
  Winner player("Pencils");
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  player.Solve();
  const CanvasGroup& praise = *player.Thing("Praise").Get<CanvasGroup>();
  player.Wait(0.9f);
  EXPECT_EQ(praise.alpha, 0);
  EXPECT_FALSE(player.ShowsStars());
  player.Until("the praise", [&] { return praise.alpha == 1 && player.ShowsStars(); });
  player.Until("the bar", [&] { return player.Bar().State() == RetryMenu::MenuState::Showing; });
  EXPECT_EQ(praise.alpha, 0);
  EXPECT_FALSE(player.ShowsStars());
  player.Until("its buttons", [&] { return player.Bar().IsReady(); });
  player.Wait(1);
  for (const char* button : {"Another Way", "Next Level"})
    EXPECT_FALSE(Helpers::PointIsOutOfBounds(player.At(button))) << button;
}

TEST(SolvedLevel, TakesAPressOnAButtonThatStillMoves) {
  Winner player("Pencils");
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  player.Solve();
  const LevelInterface* solved = player.Level();
  const SceneObject& next = player.Thing("Next Level");
  player.Until("the button shows",
               [&] { return player.Bar().IsActiveMenu() && !Helpers::PointIsOutOfBounds(next.Position().xy()); });
  player.hand.MoveMouse(Player::OnScreen(next.Position().xy()));
  player.hand.PressMouse();
  player.Frames(3);
  player.hand.ReleaseMouse();
  player.Until("the next level", [&] { return player.Level() && player.Level() != solved; });
}

TEST(SolvedLevel, KeepsTheBarFromAHandThatHasRestedThere) {
  Winner player("Pencils");
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  player.Solve();
  const LevelInterface* solved = player.Level();
  player.Until("the state of the bar", [&] { return player.State() == GameStateType::Retry; });
  player.Point({-4.3f, -4.4f});
  player.Until("the bar", [&] { return player.Bar().State() == RetryMenu::MenuState::Showing; });
  player.hand.PressMouse();
  player.Frames(3);
  player.hand.ReleaseMouse();
  player.Wait(2);
  EXPECT_EQ(player.Level(), solved) << "that press was meant for the pencils";
  EXPECT_TRUE(player.Bar().IsReady());
}

TEST(SolvedLevel, IsPraisedInTheCornerWhereItsButtonsCome) {
  for (const char* level : {"Pencils", "Sparkler", "Bowls"}) {
    SCOPED_TRACE(level);
    Winner player(level);
    SaveSystem::data->seenMultipleSolutionTutorial = true;
    player.Solve();
    const CanvasGroup& praise = *player.Thing("Praise").Get<CanvasGroup>();
    player.Until("the praise", [&] { return praise.alpha == 1; });
    const auto corners = player.Thing("Praise").Get<RectTransform>()->WorldCorners();
    const Vec2 end = corners[2], star = player.At("Earned Stars");
    player.AwaitBar(RetryMenu::MenuState::Showing);
    player.Wait(1);
    const auto bar = player.Thing("Reach").Get<RectTransform>()->WorldCorners();
    const Helpers::Edges screen = Helpers::WorldScreenEdges();
    EXPECT_NEAR(bar[0].x, screen.left, 0.01f);
    EXPECT_NEAR(bar[0].y, screen.bottom, 0.01f);
    const Rect place{bar[0], bar[2]};
    EXPECT_TRUE(place.Contains(star));
    EXPECT_LT(end.y, place.max.y);
  }
}

TEST(SolvedLevel, StaysInViewBesideTheDialog) {
  for (auto [level, cat] : {std::pair{"Pencils", "Owner"}, {"Puppets", "Cat"}, {"Bowls", "Cat"}}) {
    SCOPED_TRACE(level);
    Winner player(level);
    player.Solve();
    player.Until("the dialog", [&] { return player.IsAsking(); });
    player.Wait(1.5f);
    EXPECT_EQ(static_cast<int>(player.Thing("Found Stars(Clone)").Children().size()), player.Level()->SolutionCount);
    const auto corners = MenuManager::Instance()->modalWindow->modalBox->WorldCorners();
    const Rect sheet{corners[0], corners[2]};
    const auto coveredPart = [&](const Renderer& picture) {
      const Rect all = picture.WorldBounds().Flat(), covered = Common(all, sheet);
      return covered.IsEmpty() ? 0 : covered.Size().x * covered.Size().y / (all.Size().x * all.Size().y);
    };
    constexpr float kCorner = 0.08f;  // where round things have nothing to show
    for (const LevelObject* thing : player.Level()->allLevelObjects())
      EXPECT_LT(coveredPart(*thing->renderer), kCorner) << thing->object().name;
    EXPECT_EQ(coveredPart(*player.Thing(cat).GetInChildren<SpriteRenderer>()), 0);
    for (Vec2 corner : {sheet.min, sheet.max}) EXPECT_FALSE(Helpers::PointIsOutOfBounds(corner));
  }
}

TEST(SolvedLevel, TellsOfOtherWaysHoweverQuickThePlayerIs) {
  Winner player("Pencils");
  player.Solve();
  player.Until("the state of the bar", [&] { return player.State() == GameStateType::Retry; });
  for (int press = 0; press < 20 && !player.IsAsking(); ++press) {
    player.Click({0, 2});
    player.Wait(0.1f);
    EXPECT_NE(player.Bar().State(), RetryMenu::MenuState::Showing);
  }
  player.Until("the dialog", [&] { return player.IsAsking(); }, 1);
  player.Wait(6);
  EXPECT_TRUE(player.IsAsking());
  EXPECT_FALSE(player.Bar().IsReady());
  player.Choose("Confirm");
  player.Until("the bar", [&] { return player.Bar().IsReady(); }, 1.5f);
}

TEST(SolvedLevel, StaysInViewBesideItsPraise) {
  const auto placeOf = [](const Image& paper) {
    const auto corners = paper.object().Get<RectTransform>()->WorldCorners();
    return Joined({corners[0], corners[0]}, {corners[2], corners[2]});
  };
  for (auto [level, subject] : {std::pair{"Sparkler", "Cat"}, {"Tape Measure", "Pile"}, {"Toy Train", "Cat"}}) {
    SCOPED_TRACE(level);
    Winner player(level);
    SaveSystem::data->seenMultipleSolutionTutorial = true;
    player.Solve();
    player.Until("the praise", [&] { return player.Thing("Praise").Get<CanvasGroup>()->alpha == 1; });
    for (const SpriteRenderer* picture : player.Thing(subject).AllInChildren<SpriteRenderer>())
      EXPECT_TRUE(Common(placeOf(*player.Thing("Praise").Get<Image>()), picture->WorldBounds().Flat()).IsEmpty());
  }
}

TEST(SolvedLevel, HasStreamersUpAndDownBothItsSides) {
  Winner player("Pencils");
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  player.Solve();
  const std::vector<Image*> papers = player.Thing("Streamers").AllInChildren<Image>();
  const Helpers::Edges screen = Helpers::WorldScreenEdges();
  constexpr float kBeside = 1.2f;
  float highest = screen.bottom, lowest = screen.top;
  for (int i = 0; i < 45; ++i, player.Wait(0.1f)) {
    for (const Image* paper : papers) {
      const auto corners = paper->object().Get<RectTransform>()->WorldCorners();
      if (corners[0].y == corners[2].y) continue;
      EXPECT_GT(std::min(std::abs(corners[0].x), std::abs(corners[2].x)), screen.right - kBeside);
      highest = std::max(highest, corners[2].y), lowest = std::min(lowest, corners[0].y);
    }
  }
  EXPECT_GT(highest, screen.top);
  EXPECT_LT(lowest, screen.bottom);
  for (const Image* paper : papers) EXPECT_EQ(paper->object().Get<RectTransform>()->Size().y, 0) << "they have gone";
}

TEST(SolvedLevel, IsNotSaidToHaveOtherWaysOnceAllAreFound) {
  Winner player("Pencils");
  player.Solve();
  player.Until("the dialog", [&] { return player.IsAsking(); });
  player.Wait(0.5f);
  player.Choose("Confirm");
  player.Until("the bar", [&] { return player.Bar().IsReady(); });
  SaveSystem::data->seenMultipleSolutionTutorial = false;
  player.Choose("Another Way");
  player.Until("it begins again", [&] { return player.Level()->interactable(); });
  player.Wait(1);
  player.Solve(1);
  player.Wait(9);
  EXPECT_FALSE(player.IsAsking());
  EXPECT_TRUE(player.Bar().IsReady());
}

// ---- Its stars

TEST(SolvedLevel, BurstsTheStarOfANewSolutionOnly) {
  Winner player("Pencils");
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  auto row = [&] { return player.Thing("Earned Stars").Children(); };
  auto isLit = [&](int star) { return row()[star]->Get<Toggle>()->IsOn(); };
  auto state = [&](int star) { return row()[star]->Get<Animator>()->CurrentState().name; };
  struct Case {
    int way;
    bool firstBefore, firstBursts, secondBursts;
  };
  for (const Case& c : {Case{1, false, true, false}, {1, true, false, false}, {0, true, false, true}}) {
    player.Solve(c.way);
    ASSERT_EQ(row().size(), 2u);
    EXPECT_EQ(isLit(0), c.firstBefore);
    EXPECT_FALSE(isLit(1));
    player.Wait(player.Thing("Level Success").Get<LevelSuccess>()->successTriggerDelay + 0.5f);
    EXPECT_EQ(state(0), c.firstBursts ? "Burst" : "Still");
    EXPECT_EQ(state(1), c.secondBursts ? "Burst" : "Still");
    EXPECT_EQ(isLit(1), c.secondBursts);
    player.Wait(4);
    for (const SceneObject* star : row()) {
      const SceneObject& paper = star->Get<Toggle>()->TargetGraphic()->object();
      EXPECT_TRUE(Helpers::PointIsOutOfBounds(paper.Position().xy())) << "it has fallen";
    }
    if (c.secondBursts) break;
    player.Choose("Another Way");
    player.Until("it begins again", [&] { return player.Level()->interactable(); });
    player.Wait(1);
  }
}

TEST(SolvedLevel, BurstsAlsoTheStarsOfStepsThatWereSavedBefore) {
  Winner player("Travel Desk");
  player.Solve();
  const std::vector<LevelCompletionStar*> row = player.Thing("Earned Stars").AllInChildren<LevelCompletionStar>();
  EXPECT_EQ(std::ranges::count_if(row, &LevelCompletionStar::IsLit), 0);
  player.Wait(player.Thing("Level Success").Get<LevelSuccess>()->successTriggerDelay + 1);
  EXPECT_EQ(std::ranges::count_if(row, &LevelCompletionStar::IsLit), 3);
}

TEST(SolvedLevel, TakesItsStarsAlong) {
  for (const bool isSkipped : {true, false}) {
    SCOPED_TRACE(isSkipped ? "skipped" : "without the bar");
    Winner player("Pencil Case");
    SaveSystem::data->seenMultipleSolutionTutorial = true;
    SaveSystem::data->playerPrefs.showRetryMenu = false;
    if (isSkipped) player.Skip();
    else player.Solve();
    player.Until("its stars", [&] { return player.ShowsStars(); });
    player.GoesOnTo("Chapter 2");
    player.Until("the title is seen", [&] {
      EXPECT_EQ(player.Level()->LevelId(), "Chapter 2");
      return player.Level()->LevelTransform()->Position().y > -9;
    });
    EXPECT_FALSE(player.ShowsStars());
    player.Wait(3);
    EXPECT_FALSE(player.ShowsStars());
  }
}

TEST(SolvedLevel, CountsAlsoWhenOnlyItsClosingSceneIsSkipped) {
  Winner player("Shelf");
  for (const LevelSolution& solution : LevelSolution::All())
    if (solution.level == "Shelf")
      for (const Move& move : solution.moves) move(player);
  player.Until("it is won", [&] { return player.Solution() != ""; });
  ASSERT_FALSE(player.Level()->Completed());
  LevelInterface& won = *player.Level();
  player.Skip();
  EXPECT_EQ(won.SolutionsFoundCount(), 1);
}

TEST(SolvedLevel, LeavesByItselfWhenNoBarIsWanted) {
  Winner player("Pencils");
  SaveSystem::data->playerPrefs.showRetryMenu = false;
  player.Solve();
  player.Wait(6);
  EXPECT_EQ(player.Level()->LevelId(), "Pencils") << "it waits until the player has heard of the other solution";
  EXPECT_TRUE(player.IsAsking());
  player.Choose("Confirm");
  player.GoesOnTo("Picture Blocks");
  EXPECT_FALSE(player.Bar().object().IsActive());
}

// ---- The screen that can take the bar's place

TEST(SolvedLevel, CanBeFollowedByAScreenInAFreshColour) {
  constexpr Color kFresh = Color::Hex(0x123456);
  for (const char* button : {"Replay Next", "Replay Again"}) {
    Winner player("Pencils");
    SaveSystem::data->seenMultipleSolutionTutorial = true;
    player.Solve();
    player.AwaitBar(RetryMenu::MenuState::Showing);
    auto& replay = *MenuManager::Instance()->GetMenu<ReplayMenu>();
    const SceneObject& streamer = *player.Thing("Streamers").Children()[0];
    replay.backgroundColors = {player.Level()->ActiveBackgroundColor(), kFresh, streamer.GetInChildren<Image>()->color};
    player.Thing("Level Success").Get<LevelSuccess>()->ShowReplayMenu(*player.Level());
    player.Until("the screen is there", [&] { return replay.Interactive(); });
    EXPECT_EQ(replay.object().Child("Background")->Get<Image>()->color, kFresh);
    player.Wait(1.5f);
    player.Choose(button);
    player.GoesOnTo(button == std::string("Replay Next") ? "Picture Blocks" : "Pencils");
    player.Until("it can be played", [&] { return player.Level()->interactable(); });
    EXPECT_EQ(player.State(), GameStateType::Game);
  }
}

}  // namespace
