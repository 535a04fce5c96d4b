#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/audio/SongClock.h"
#include "game/levels/water_ballet/ReachesOut.h"
#include "game/levels/water_ballet/Unfolds.h"
#include "game/mechanics/dance/clicker/RhythmicClicker.h"
#include "game/objects/DragObject.h"
#include "tests/LongPlay.h"
#include "tests/levels/DancePlayer.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/Thoughts.h"

namespace {

// In a curve about the middle, as a hand does.
void TurnTo(LevelPlayer& player, const char* thing, float degrees) {
  Await(player, thing);
  const Vec2 at = player.At(thing);
  const float by = SignedAngle(degrees - AngleOf(at));
  player.Try(thing, Around(degrees, Length(at)), {Around(AngleOf(at) + by / 2, Length(at))});
}

template <class Done> void UntilDone(Done done, const std::function<void()>& attempt) {
  for (int i = 0; i < 8 && !done(); ++i) attempt();
}
bool IsSolved(LevelPlayer& player, const char* dance) { return The<RadialDance>(player, dance).IsSolved; }

void DressDolls(LevelPlayer& player) {
  UntilDone([&] { return IsSolved(player, "Cork Dolls"); },
            [&] {
              TurnTo(player, "Frog Suit", AngleOf(player.At("Frog")));
              if (!IsSolved(player, "Cork Dolls")) TurnTo(player, "Frog Legs", AngleOf(player.At("Frog")));
            });
}

void DiveInTurn(LevelPlayer& player) {
  Await(player, "Duck 1");
  UntilDone([&] { return IsSolved(player, "Ducks"); },
            [&] {
              for (const char* duck : {"Duck 1", "Duck 3", "Duck 5", "Duck 2", "Duck 4"})
                if (!IsSolved(player, "Ducks")) player.Tap(duck);
              player.Wait(0.5f);
            });
}

void OpenLily(LevelPlayer& player) {
  Await(player, "Petals 1");
  UntilDone([&] { return IsSolved(player, "Lily"); }, [&] { player.Try("Petals 1", {0, 4}); });
}

void FillGaps(LevelPlayer& player) {
  Await(player, "Red Fish 1");
  UntilDone([&] { return IsSolved(player, "Fish"); }, [&] { player.Try("Red Fish 1", Around(45, 3.1f)); });
}

void HookOn(LevelPlayer& player) {
  Await(player, "Stopper");
  if (The<LevelObject>(player, "Stopper").Placed()) return;
  player.Until("for the hook", [&] { return The<Collider>(player, "Hook").IsEnabled(); });
  player.Wait(1);
  player.Put("Hook", {0, 0});
}

void HeaveInTime(LevelPlayer& player) {
  const auto& clicker = The<RhythmicClicker>(player, "Heave");
  player.Until("to pull", [&] { return clicker.Interactable(); });
  for (int i = 0; i < 40 && !clicker.Placed(); ++i) {
    player.Until("the drop", [&] { return SongClock::Get().PartOfStep(3) > 0.97f; });
    player.Tap("Heave");
    player.Wait(0.5f);
  }
}

const LevelSolution s_ballet{
    "Water Ballet", "RadialDance_0", {DressDolls, DiveInTurn, OpenLily, FillGaps, HookOn, HeaveInTime}, false, 9};

void LeaveOneDuck(LevelPlayer& player) {
  Await(player, "Duck 1");
  for (const char* duck : {"Duck 1", "Duck 3", "Duck 5", "Duck 2"}) player.Tap(duck);
}
const LevelStep s_pages[] = {{"Water Ballet", "cork_dolls", s_ballet.Until(1)},
                             {"Water Ballet", "ducks", After(s_ballet.Until(1), LeaveOneDuck), 1},
                             {"Water Ballet", "lily", s_ballet.Until(3)},
                             {"Water Ballet", "fish", s_ballet.Until(4)},
                             {"Water Ballet", "plug", s_ballet.Until(5)}};

// ---- Whatever happens

TEST(WaterBallet, WhoIsAlreadyInTheirPlaceAnswersTheHand) {
  LevelPlayer player("Water Ballet");
  for (const Move& move : {DressDolls, DiveInTurn, OpenLily}) move(player);
  Await(player, "Red Fish 1");
  player.Click(player.At("Blue Fish 1"));
  player.Frames();
  EXPECT_TRUE(The<Answers>(player, "Blue Fish 1").IsMoving());
}

struct AtThePlug : LevelPlayer {
  AtThePlug() : LevelPlayer("Water Ballet") {
    for (const Move& move : {DressDolls, DiveInTurn, OpenLily, FillGaps}) move(*this);
    Await(*this, "Stopper");
    Click(Thing("Frog Doll").Position().xy());
    Frames();
    EXPECT_TRUE(The<Answers>(*this, "Frog Doll").IsMoving()) << "it answers as long as it has nothing to do";
    HookOn(*this);
    Until("to pull", [&] { return clicker().Interactable(); });
    Wait(0.5f);
  }
  RhythmicClicker& clicker() { return The<RhythmicClicker>(*this, "Heave"); }

  // So many seconds after the drop has fallen, or before.
  int PullAt(float late) {
    auto untilThen = [&] { return std::remainder(SongClock::Get().PartOfStep(3) * 2 - late, 2.0f); };
    Until("long before", [&] { return untilThen() > 0.5f || untilThen() < -0.5f; });
    Until("then", [&] { return std::abs(untilThen()) < 0.01f; });
    return Pull();
  }
  int Pull() {
    hand.PressMouse();
    Frames(3);
    hand.ReleaseMouse();
    Frames();
    return clicker().currentClickCount;
  }
};

TEST(WaterBallet, CanBeDancedToItsEndWhateverTheHandHasDone) {
  for (int round = 0; round < (HasTimeForLongPlays() ? 12 : 1); ++round) {
    SCOPED_TRACE(round);
    LevelPlayer player("Water Ballet");
    DanceAfterFumbling(player, round, {{DressDolls}, {DiveInTurn}, {OpenLily}, {FillGaps}, {HookOn, HeaveInTime}});
  }
}

TEST(WaterBallet, NobodyThinksOfADanceThatIsOver) {
  LevelPlayer player("Water Ballet");
  for (const auto& dance : {DressDolls, DiveInTurn, OpenLily}) {
    dance(player);
    for (int i = 0; i < 30; ++i, player.Wait(0.1f)) ASSERT_FALSE(SomebodyThinks(player));
  }
}

TEST(WaterBallet, TheDuckThatQuacksDivesFirst) {
  LevelPlayer player("Water Ballet");
  DressDolls(player);
  Await(player, "Duck 1");
  auto& quacking = The<Animator>(player, "Duck 1");
  player.Until("it quacks", [&] { return quacking.CurrentState().name == "Called"; }, 6);
  player.Tap("Duck 3");
  for (const char* duck : {"Duck 1", "Duck 3", "Duck 5", "Duck 2", "Duck 4"}) {
    player.Wait(0.6f);  // they shake their heads
    EXPECT_FALSE(IsSolved(player, "Ducks"));
    player.Tap(duck);
  }
  EXPECT_TRUE(IsSolved(player, "Ducks"));
}

TEST(WaterBallet, TheLastRayOfTheStarGrowsOnThoughItsDuckIsCalledUp) {
  LevelPlayer player("Water Ballet");
  DressDolls(player);
  Await(player, "Duck 4");
  auto& duck = The<Animator>(player, "Duck 4");
  duck.SetBool("IsPlaced", true);
  player.Wait(0.2f);
  duck.SetBool("Exit", true);
  const SceneObject& ray = *player.Thing("Duck 4").Child("Wake");
  player.Until("it is whole", [&] { return ray.IsActive() && ray.LocalScale().x > 0.95f; }, 1);
}

TEST(WaterBallet, DressesNobodyInTheLegsOfAnother) {
  LevelPlayer player("Water Ballet");
  TurnTo(player, "Frog Suit", AngleOf(player.At("Frog")));
  TurnTo(player, "Frog Legs", AngleOf(player.At("Bear")));
  player.Wait(0.5f);
  EXPECT_NEAR(SignedAngle(AngleOf(player.At("Frog Legs")) - AngleOf(player.At("Bear"))), 0, 9);
  EXPECT_FALSE(IsSolved(player, "Cork Dolls"));
  TurnTo(player, "Frog Legs", AngleOf(player.At("Frog")));
  EXPECT_TRUE(IsSolved(player, "Cork Dolls"));
}

TEST(WaterBallet, DollsThatLookWholeTurnHomeByThemselves) {
  LevelPlayer player("Water Ballet");
  TurnTo(player, "Frog Suit", AngleOf(player.At("Frog")));
  TurnTo(player, "Frog Legs", AngleOf(player.At("Frog")) + 18);
  EXPECT_TRUE(IsSolved(player, "Cork Dolls")) << "the legs hang a little askew";
}

TEST(WaterBallet, DancersAreTakenByWhateverIsSeenOfThem) {
  LevelPlayer player("Water Ballet");
  Await(player, "Frog Suit");
  EXPECT_TRUE(IsTakenBy(player, "Frog Suit", {1.4f, 0.7f})) << "its sleeve";
  for (const Move& move : {DressDolls, DiveInTurn, OpenLily}) move(player);
  Await(player, "Red Fish 1");
  EXPECT_TRUE(IsTakenBy(player, "Red Fish 1", {0, 1.1f})) << "its nose";
  EXPECT_TRUE(IsTakenBy(player, "Red Fish 1", {0.3f, -1.1f})) << "its tail";
}

TEST(WaterBallet, FishThatLieTooCloseReachOutAsTheHandTakesThemAndOnceItHasTurnedThem) {
  LevelPlayer player("Water Ballet");
  for (const Move& move : {DressDolls, DiveInTurn, OpenLily}) move(player);
  Await(player, "Red Fish 1");
  const auto& fish = The<ReachesOut>(player, "Red Fish 1");
  player.Point(player.At("Red Fish 3"));
  player.Press();
  player.Until("they reach out in the hand", [&] { return fish.Reach() > 0.7f; }, 0.6f);
  player.Release();
  player.Wait(1);
  TurnTo(player, "Red Fish 1", 45);
  player.Until("they reach out", [&] { return fish.Reach() > 0.7f; }, 2);
  FillGaps(player);
  player.Wait(2);
  EXPECT_EQ(fish.Reach(), 0);
}

TEST(WaterBallet, ALilyOpensAtAnyTouchAndForAnyPullOutwards) {
  LevelPlayer player("Water Ballet");
  for (const Move& move : {DressDolls, DiveInTurn}) move(player);
  Await(player, "Petals 1");
  const auto& petal = The<Unfolds>(player, "Petals 4");
  for (const Vec2 touched : {Vec2{0, 0.1f}, Vec2{-3, 1}, Vec2{0.5f, 3.9f}}) {
    player.Wait(1.5f);
    player.Click(touched);
    player.Wait(0.3f);
    EXPECT_GT(petal.Opening(), 0.2f) << touched.x;
  }
  player.Point({-3, 1});
  player.Press();
  player.Point({-4.2f, 1.4f});
  player.Release();
  EXPECT_TRUE(IsSolved(player, "Lily"));
}

TEST(WaterBallet, ThePlugGivesWayToSteadyPullsThoughNotQuiteOnTheDrop) {
  for (const float pace : {1.5f, 1.8f, 2.2f}) {
    AtThePlug player;
    for (int i = 0; i < 12 && !player.clicker().Placed(); ++i, player.Wait(pace)) player.Pull();
    EXPECT_TRUE(player.clicker().Placed()) << pace;
  }
}

TEST(WaterBallet, NeedsEverybodyToPullOnEachDrop) {
  AtThePlug player;
  const SceneObject& duck = player.Thing("First Duck");
  const float rests = duck.LocalRotation();
  EXPECT_EQ(player.PullAt(0.9f), 0);
  player.Wait(0.15f);
  EXPECT_GT(std::abs(SignedAngle(duck.LocalRotation() - rests)), 10) << "they tumble over each other";
  EXPECT_EQ(player.PullAt(0.5f), 1) << "a little late";
  EXPECT_EQ(player.PullAt(0.9f), 2) << "as the last pull has led to expect";
  EXPECT_EQ(player.Pull(), 2) << "a quick hand";
  player.Wait(1.1f);
  EXPECT_NEAR(player.At("Stopper").x, 0.66f, 0.1f) << "it sits loose";
  player.Until("they have let a drop go by", [&] { return player.clicker().currentClickCount == 0; }, 2.5f);
  player.Wait(0.15f);
  EXPECT_GT(std::abs(SignedAngle(duck.LocalRotation() - rests)), 10) << "they tumble, too";
  player.Wait(1);
  EXPECT_NEAR(player.At("Stopper").x, 0, 0.1f) << "it has slipped back";
  EXPECT_EQ(player.PullAt(0), 1);
  EXPECT_EQ(player.PullAt(0.9f), 0) << "too early";
  EXPECT_EQ(player.PullAt(0), 1);
  EXPECT_EQ(player.PullAt(0.1f), 2);
  EXPECT_FALSE(player.clicker().Placed());
  EXPECT_EQ(player.PullAt(0), 3);
  EXPECT_TRUE(player.clicker().Placed());
  player.Until("it is solved", [&] { return player.Solution() != ""; });
}

TEST(WaterBallet, TheLastDropFallsIntoThePlugholeInSight) {
  AtThePlug player;
  while (!player.clicker().Placed()) player.PullAt(0);
  player.Until("it falls", [&] { return player.Thing("Last Drop").IsActive(); });
  EXPECT_GT(DrawnAt(player.Thing("Last Drop")), DrawnAt(player.Thing("Plughole")));
}

}  // namespace
