#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/GameManager.h"
#include "game/levels/bowls/RisingDough.h"
#include "game/objects/DragObject.h"
#include "tests/levels/Thoughts.h"

namespace {

Move Onto(const char* thing, const char* other) {
  return [=](LevelPlayer& player) { player.Put(thing, player.At(other) + Vec2{0, 1.1f}); };
}

const LevelSolution s_largestBelow{"Bowls",
                                   "DraggablesStacked_0",
                                   {Onto("Sprig Bowl", "Wave Bowl"), Onto("Sun Bowl", "Sprig Bowl"),
                                    Onto("Moon Bowl", "Sun Bowl"), Onto("Cat", "Moon Bowl")}};
const LevelSolution s_smallestBelow{"Bowls",
                                    "DraggablesStacked_1",
                                    {Onto("Sun Bowl", "Moon Bowl"), Onto("Sprig Bowl", "Sun Bowl"),
                                     Onto("Wave Bowl", "Sprig Bowl"), Onto("Cat", "Wave Bowl")}};

// As a share of its full height.
float DoughIn(LevelPlayer& player, const char* bowl) {
  return player.Thing(bowl).GetInChildren<RisingDough>()->dome->LocalScale().y;
}
bool IsHome(LevelPlayer& player) { return Length(player.At("Cat") - Vec2{6.8f, -0.36f}) < 0.1f; }

TEST(Bowls, HoldDoughThatStaysDownOnlyUnderSomething) {
  LevelPlayer player("Bowls");
  player.Wait(1);
  const float alone = DoughIn(player, "Sprig Bowl");
  player.Thing("Moon Bowl").SetPosition(Vec3(player.At("Sprig Bowl") + Vec2{0, 2}));
  player.Wait(0.1f);
  EXPECT_LT(DoughIn(player, "Sprig Bowl"), alone * 0.7f) << "before anything has landed";
  player.Thing("Moon Bowl").SetPosition({-2.98f, -2.8f, 0});
  Onto("Cat", "Sprig Bowl")(player);
  player.Wait(1);
  EXPECT_LT(DoughIn(player, "Sprig Bowl"), alone * 0.4f);
  Onto("Sprig Bowl", "Wave Bowl")(player);
  player.Wait(1);
  EXPECT_LT(DoughIn(player, "Wave Bowl"), 0.1f);
  player.Try("Cat", {3, 3});
  player.Wait(1.5f);
  EXPECT_GT(DoughIn(player, "Sprig Bowl"), alone * 1.2f) << "there is one more below it";
}

TEST(Bowls, AreLeftByTheCatAsSoonAsAnotherOneComes) {
  LevelPlayer player("Bowls");
  Onto("Cat", "Sprig Bowl")(player);
  player.Wait(1.5f);
  EXPECT_FALSE(IsHome(player));
  Onto("Sun Bowl", "Sprig Bowl")(player);
  player.Until("it is home", [&] { return IsHome(player); }, 2);
  player.Try("Cat", {-2, 3});  // on nothing
  player.Until("it is home again", [&] { return IsHome(player); }, 2);
}

TEST(Bowls, AreNotInOrderWithTheCatBetweenThem) {
  LevelPlayer player("Bowls");
  for (int i = 0; i < 2; ++i) s_largestBelow.moves[i](player);
  Onto("Cat", "Sun Bowl")(player);
  Onto("Moon Bowl", "Sun Bowl")(player);
  player.Until("it is home", [&] { return IsHome(player); }, 2);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "") << "it wants to be on top";
  s_largestBelow.moves[3](player);
  player.Until("it is solved", [&] { return player.Solution() == s_largestBelow.id; }, 2);
}

TEST(Bowls, MakeTheCatLeapAsSoonAsTheyArePiledWellAndLookUpUntilItIsTaken) {
  LevelPlayer player("Bowls");
  const auto does = [&](const char* what) { return player.Thing("Cat").Get<Animator>()->CurrentState().name == what; };
  for (int i = 0; i < 3; ++i) {
    EXPECT_FALSE(does("Beckon"));
    s_largestBelow.moves[i](player);
  }
  player.Until("it leaps", [&] { return does("Beckon"); }, 1);
  for (int seconds = 0; seconds < 8; ++seconds) {
    player.Wait(1);
    EXPECT_FALSE(does("Kneads")) << seconds;
  }
  player.Until("it looks up", [&] { return does("Longs"); }, 3);
  player.Until("it leaps again", [&] { return does("Beckon"); }, 10);
  player.Put("Moon Bowl", {2, -2.8f});
  player.Until("it kneads again", [&] { return does("Kneads"); }, 3);
}

TEST(Bowls, HaveTheCatOnTopWhereverItIsTakenAndTheHighestOneIsMeant) {
  for (const float taken : {0.8f, 2.5f})  // by its belly, or by its forehead
    for (const float above : {0.3f, 2.0f}) {
      LevelPlayer player("Bowls");
      for (int i = 0; i < 3; ++i) s_largestBelow.moves[i](player);
      player.Wait(3);
      player.Point(player.At("Cat") + Vec2{-0.3f, taken});
      player.Press();
      player.Point(player.At("Moon Bowl") + Vec2{0, above});
      player.Release();
      player.Until("it is solved", [&] { return player.Solution() == s_largestBelow.id; }, 2);
    }
}

TEST(Bowls, KeepTheirDoughWhenTheyAreCarriedPastAPile) {
  LevelPlayer player("Bowls");
  for (int i = 0; i < 2; ++i) s_largestBelow.moves[i](player);
  player.Wait(1);
  const float alone = DoughIn(player, "Moon Bowl");
  player.Point(player.At("Moon Bowl"));
  player.Press();
  player.Point({-4.2f, -1.2f});
  player.Wait(0.5f);
  EXPECT_GT(DoughIn(player, "Moon Bowl"), alone * 0.8f);
  player.Release();
}

TEST(Bowls, LeaveTheCatItsThoughtWhileTheGameIsPaused) {
  LevelPlayer player("Bowls");
  for (int i = 0; i < 3; ++i) s_largestBelow.moves[i](player);
  player.Until("it thinks", [&] { return SomebodyThinks(player); });
  player.Wait(2);
  player.Manager().Pause(true);
  player.Wait(1);
  player.Manager().Pause(false);
  player.Wait(2.5f);
  EXPECT_TRUE(SomebodyThinks(player)) << "there is time again to look at it";
}

TEST(Bowls, AreCarriedWithTheCatPastAllOthers) {
  LevelPlayer player("Bowls");
  Onto("Cat", "Moon Bowl")(player);
  Onto("Sprig Bowl", "Wave Bowl")(player);
  Onto("Sun Bowl", "Sprig Bowl")(player);
  player.Put("Moon Bowl", {1, -2.8f});
  Onto("Moon Bowl", "Sun Bowl")(player);
  player.Until("it is solved", [&] { return player.Solution() == "DraggablesStacked_0"; }, 2);
  EXPECT_NEAR(player.At("Cat").x, player.At("Moon Bowl").x, 0.01f);
}

TEST(Bowls, GoBackFromAGapThatIsTooNarrow) {
  LevelPlayer player("Bowls");
  const Vec2 gap = player.At("Moon Bowl"), home = player.At("Sun Bowl");
  Onto("Moon Bowl", "Sprig Bowl")(player);
  for (const float height : {0.0f, 3.0f}) {
    player.Try("Sun Bowl", gap + Vec2{0, height});
    player.Wait(1.5f);
    EXPECT_NEAR(Length(player.At("Sun Bowl") - home), 0, 0.1f) << height;
  }
}

TEST(Bowls, SlideIntoAGapThatIsWideEnoughAndCloseUpWhereItOnlyJustIsnt) {
  LevelPlayer player("Bowls");
  Onto("Sun Bowl", "Wave Bowl")(player);
  player.Put("Moon Bowl", {2.5f, -2.8f});
  player.Wait(1);
  EXPECT_NEAR(player.At("Moon Bowl").x, 2.95f, 0.05f) << "beside the sprig";
  player.Put("Sprig Bowl", {-0.15f, -2.8f});
  player.Put("Moon Bowl", {-3, 2});
  player.Wait(1);
  EXPECT_GT(player.At("Sprig Bowl").x - player.At("Moon Bowl").x, 2.9f) << "they stand side by side";
}

TEST(Bowls, InAMuddleDontKeepTheCat) {
  LevelPlayer player("Bowls");
  Onto("Sprig Bowl", "Moon Bowl")(player);
  Onto("Sun Bowl", "Sprig Bowl")(player);
  Onto("Wave Bowl", "Sun Bowl")(player);
  Onto("Cat", "Wave Bowl")(player);
  player.Wait(0.5f);
  EXPECT_FALSE(IsHome(player)) << "it tries";
  player.Until("it has had enough", [&] { return IsHome(player); }, 3);
  EXPECT_EQ(player.Solution(), "");
  player.Until("it thinks", [&] { return SomebodyThinks(player); });
}

TEST(Bowls, OfWhichOneIsLeftOutMakeTheCatThinkOfAPileOnceAGestureIsntEnough) {
  LevelPlayer player("Bowls");
  player.Wait(12);
  EXPECT_FALSE(SomebodyThinks(player)) << "nothing has been done yet";
  Onto("Sprig Bowl", "Wave Bowl")(player);
  Onto("Sun Bowl", "Sprig Bowl")(player);
  player.Until("it thinks", [&] { return SomebodyThinks(player); });
}

TEST(Bowls, OnTwoPilesMakeTheCatThinkOfOne) {
  LevelPlayer player("Bowls");
  Onto("Moon Bowl", "Wave Bowl")(player);
  Onto("Sun Bowl", "Sprig Bowl")(player);
  player.Until("it thinks", [&] { return SomebodyThinks(player); });
  player.Wait(4);
  Onto("Cat", "Moon Bowl")(player);
  player.Until("it thinks there, too", [&] { return SomebodyThinks(player); });
}

TEST(Bowls, MakeRoomForTheRollingPinOnceTheCatIsOnTop) {
  LevelPlayer player("Bowls");
  for (const Move& move : s_smallestBelow.moves) {
    if (&move == &s_smallestBelow.moves.back())
      player.Until("the cat asks to be taken", [&] { return SomebodyThinks(player); });
    move(player);
  }
  player.Wait(4);
  EXPECT_LT(player.At("Moon Bowl").x, -5) << "it stood further to the right";
  EXPECT_NEAR(player.At("Cat").x, player.At("Moon Bowl").x, 0.1f) << "all of them";
}

}  // namespace
