#include "engine/render/DrawOrder.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/bowls/SwaysInPile.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kBoard{5.9f, -2.4f};

Move Onto(const char* bowl, const char* other) {
  return [=](LevelPlayer& player) { player.Put(bowl, player.At(other) + Vec2{0, 0.8f}); };
}

const LevelSolution s_largestBelow{"Bowls",
                                   "DraggablesStacked_0",
                                   {Onto("Sun Bowl", "Sprig Bowl"), Put("Wave Bowl", kBoard),
                                    Onto("Sprig Bowl", "Wave Bowl"), Onto("Moon Bowl", "Sun Bowl")}};
const LevelSolution s_smallestBelow{
    "Bowls",
    "DraggablesStacked_1",
    {Onto("Sun Bowl", "Sprig Bowl"), Put("Moon Bowl", kBoard), Onto("Sun Bowl", "Moon Bowl"),
     Onto("Sprig Bowl", "Sun Bowl"), Onto("Wave Bowl", "Sprig Bowl")}};

// As it is drawn, over the next moments.
float LeansMost(LevelPlayer& player, const char* bowl, float seconds = 0.35f) {
  float most = 0;
  for (float passed = 0; passed < seconds; passed += 1 / 60.0f) {
    player.Frames();
    Surroundings seen;
    player.Thing(bowl).Get<SwaysInPile>()->Surround(DrawOrder::Get(), seen);
    most = std::max(most, std::abs(seen.place.x.y));
  }
  return most;
}

TEST(Bowls, CanBePiledUpFirstAndCarriedToTheBoardTogether) {
  LevelPlayer player("Bowls");
  Onto("Sprig Bowl", "Wave Bowl")(player);
  Onto("Sun Bowl", "Sprig Bowl")(player);
  Onto("Moon Bowl", "Sun Bowl")(player);
  EXPECT_EQ(player.Solution(), "") << "the table isn't free";
  player.Wait(1);
  EXPECT_GT(LeansMost(player, "Moon Bowl", 1.5f), 0.05f) << "they lean over to the board";
  EXPECT_EQ(LeansMost(player, "Wave Bowl"), 0);
  player.Until(
      "the board asks for them", [&, low = player.At("Board").y] { return player.At("Board").y > low + 0.1f; }, 6);
  player.Wait(1);
  player.Put("Wave Bowl", {5, 0});
  player.Until("it is solved", [&] { return player.Solution() == "DraggablesStacked_0"; }, 3);
  EXPECT_NEAR(player.At("Moon Bowl").x, 5.85f, 0.01f);
  EXPECT_NEAR(player.At("Moon Bowl").y, player.At("Wave Bowl").y + 3 * 1.56f, 0.01f);
}

TEST(Bowls, LandOnTheOneThatTheyAreHeldOver) {
  LevelPlayer player("Bowls");
  Onto("Sun Bowl", "Sprig Bowl")(player);
  player.Put("Wave Bowl", player.At("Moon Bowl") + Vec2{0.3f, 4});
  player.Wait(1.5f);
  EXPECT_NEAR(player.At("Wave Bowl").x, player.At("Moon Bowl").x, 0.01f) << "its edge came over the pile beside it";
  EXPECT_NEAR(player.At("Wave Bowl").y, player.At("Moon Bowl").y + 1.56f, 0.01f);
}

TEST(Bowls, StandOnTheBoardOrBesideIt) {
  LevelPlayer player("Bowls");
  Onto("Sprig Bowl", "Wave Bowl")(player);
  constexpr float edge = 3.15f, foot = 1.1f;
  for (float height : {-2.3f, 1.0f}) {
    player.Put("Sun Bowl", {edge - 0.2f, height});
    player.Wait(1);
    EXPECT_LT(player.At("Sun Bowl").x, edge - foot) << height;
    EXPECT_NEAR(player.At("Sun Bowl").y, -2.8f, 0.02f) << height;
    player.Put("Sun Bowl", {edge + 0.2f, height});
    player.Wait(1);
    EXPECT_GT(player.At("Sun Bowl").x, edge + foot) << height;
    EXPECT_NEAR(player.At("Sun Bowl").y, -2.42f, 0.02f) << height;
  }
}

TEST(Bowls, AreSeenToSwayAMomentOnASmallerOne) {
  LevelPlayer player("Bowls");
  auto leansMost = [&](const char* bowl) { return LeansMost(player, bowl); };
  Onto("Moon Bowl", "Sun Bowl")(player);
  EXPECT_EQ(leansMost("Moon Bowl"), 0) << "it stands safely";
  Onto("Sprig Bowl", "Moon Bowl")(player);
  EXPECT_GT(leansMost("Sprig Bowl"), 0.005f);
  EXPECT_EQ(leansMost("Moon Bowl"), 0);
  player.Wait(1);
  EXPECT_EQ(leansMost("Sprig Bowl"), 0) << "and holds";
}

TEST(Bowls, SwayOnTheSmallestAndHold) {
  LevelPlayer player("Bowls");
  for (const Move& move : s_smallestBelow.moves) move(player);
  auto lean = [&] { return std::abs(ShorterTurn(0, player.Thing("Wave Bowl").Rotation())); };
  player.Until("it sways", [&] { return lean() > 3; }, 4);
  player.Wait(2);
  EXPECT_NEAR(lean(), 0, 0.01f);
  EXPECT_NEAR(player.At("Wave Bowl").x, player.At("Moon Bowl").x, 0.01f);
}

TEST(Bowls, FrightenTheCatOnlyWhileTheyStandOnTheSmallest) {
  for (const LevelSolution* solution : {&s_largestBelow, &s_smallestBelow}) {
    LevelPlayer player("Bowls");
    for (const Move& move : solution->moves) move(player);
    player.Until("it is solved", [&] { return player.Solution() == solution->id; }, 3);
    player.Wait(0.5f);
    auto isAfraid = [&] { return player.Thing("Shut Eyes").Get<SpriteRenderer>()->IsEnabled(); };
    EXPECT_EQ(isAfraid(), solution == &s_smallestBelow);
    player.Wait(2);
    EXPECT_FALSE(isAfraid()) << solution->id << ": all has stayed up";
  }
}

TEST(Bowls, WithAStepInThePileAreNotInOrder) {
  LevelPlayer player("Bowls");
  Onto("Sun Bowl", "Sprig Bowl")(player);
  player.Put("Wave Bowl", kBoard);
  Onto("Moon Bowl", "Wave Bowl")(player);
  Onto("Sprig Bowl", "Moon Bowl")(player);
  EXPECT_EQ(player.Solution(), "");
  player.Wait(4);
  EXPECT_GT(LeansMost(player, "Sprig Bowl", 2.5f), 0.005f) << "it can't calm down there";
  player.Put("Wave Bowl", {-2, 0});
  const float low = player.At("Board").y;
  for (int i = 0; i < 300; ++i, player.Frames())
    ASSERT_LT(player.At("Board").y, low + 0.01f) << "the board doesn't want them like this";
  player.Try("Sprig Bowl", player.At("Wave Bowl") + Vec2{0, 0.8f});
  EXPECT_EQ(player.Solution(), "") << "it comes to lie on top again";
}

}  // namespace
