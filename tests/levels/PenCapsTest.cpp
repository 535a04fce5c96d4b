#include "game/answers/Answers.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kFrontLeft{-1.7f, -4}, kFrontRight{1.7f, -4}, kBackLeft{-1.7f, -1.49f}, kBackRight{1.7f, -1.49f};

// A cap onto whoever stands there.
Move Onto(const char* pen, const char* cap) {
  return [=](LevelPlayer& player) { player.Put(cap, player.At(pen) + Vec2{0, 2.6f}); };
}

const LevelSolution s_allFaces{
    "Pen Caps",
    "DraggablesOrdered_0",
    {Put("Tomato Pen", kBackLeft), Put("Honey Pen", kFrontRight), Put("Fern Pen", kBackRight),
     Put("Lagoon Pen", kFrontLeft), Onto("Tomato Pen", "Tomato Hat"), Onto("Fern Pen", "Fern Hat"),
     Onto("Lagoon Pen", "Lagoon Cap"), Onto("Honey Pen", "Honey Cap")}};

TEST(PenCaps, MayBeThoseOfTheNeighbour) {
  LevelPlayer player("Pen Caps");
  for (std::size_t i = 0; i < 4; ++i) s_allFaces.moves[i](player);
  for (const Move& move : {Onto("Tomato Pen", "Fern Hat"), Onto("Fern Pen", "Tomato Hat"),
                           Onto("Lagoon Pen", "Honey Cap"), Onto("Honey Pen", "Lagoon Cap")})
    move(player);
  player.Until("it is solved", [&] { return player.Solution() == s_allFaces.id; }, 3);
}

TEST(PenCaps, StandOnTheFloorWhereverTheyAreLetGo) {
  LevelPlayer player("Pen Caps");
  const float floor = player.At("Fern Pen").y;
  player.Put("Fern Pen", {-5.9f, -2});
  player.Put("Lagoon Pen", kBackRight);  // where the honey one has stood
  player.Wait(1);
  for (const char* pen : {"Fern Pen", "Honey Pen"}) EXPECT_NEAR(player.At(pen).y, floor, 0.05f) << pen;
}

TEST(PenCaps, TallOnesJumpToBeSeenBehindTopHats) {
  LevelPlayer player("Pen Caps");
  player.Put("Lagoon Pen", kBackLeft);
  player.Put("Fern Pen", kFrontRight);
  auto jumps = [&](const char* pen) {
    float highest = player.At(pen).y;
    const float rest = highest;
    for (int frame = 0; frame < 300; ++frame, player.Frames()) highest = std::max(highest, player.At(pen).y);
    return highest - rest;
  };
  EXPECT_LT(jumps("Lagoon Pen"), 0.01f) << "all are seen without their caps";
  for (const Move& move : {Onto("Lagoon Pen", "Lagoon Cap"), Onto("Honey Pen", "Honey Cap"),
                           Onto("Fern Pen", "Fern Hat"), Onto("Tomato Pen", "Tomato Hat")})
    move(player);
  EXPECT_GT(jumps("Lagoon Pen"), 0.8f);
  EXPECT_LT(jumps("Tomato Pen"), 0.01f);
  EXPECT_EQ(player.Solution(), "");
}

TEST(PenCaps, ThePhotographerMissesWhoWearsOneButStandsElsewhere) {
  LevelPlayer player("Pen Caps");
  const auto beckons = [&] { return player.Thing("Photographer").Get<Answers>()->IsMoving(); };
  for (std::size_t i = 4; i < 8; ++i) {
    EXPECT_FALSE(beckons());
    s_allFaces.moves[i](player);
  }
  player.Until("they are missed", beckons);
}

TEST(PenCaps, HopOnceEverybodyStandsThere) {
  LevelPlayer player("Pen Caps");
  const auto hops = [&] { return player.Thing("Honey Cap").Get<Answers>()->IsMoving(); };
  player.Put("Lagoon Pen", kBackLeft);
  player.Wait(2);
  EXPECT_FALSE(hops());
  player.Put("Fern Pen", kFrontRight);
  player.Until("it hops", hops, 3);
}

TEST(PenCaps, SwayOnceEverybodyWearsTheWrongOne) {
  LevelPlayer player("Pen Caps");
  const auto sways = [&](const char* cap) { return player.Thing(cap).Get<Answers>()->IsMoving(); };
  for (const Move& move : {Put("Lagoon Pen", kBackLeft), Put("Fern Pen", kFrontRight), Onto("Lagoon Pen", "Tomato Hat"),
                           Onto("Honey Pen", "Fern Hat"), Onto("Tomato Pen", "Honey Cap")})
    move(player);
  player.Wait(3);
  EXPECT_FALSE(sways("Tomato Hat")) << "there is one left to put on";
  Onto("Fern Pen", "Lagoon Cap")(player);
  player.Until("they sway", [&] { return sways("Tomato Hat") && sways("Lagoon Cap"); }, 3);
}

TEST(PenCaps, SitAskewOnTheWrongHeads) {
  LevelPlayer player("Pen Caps");
  const auto height = [&](const char* cap, const char* pen) { return player.At(cap).y - player.At(pen).y; };
  Onto("Honey Pen", "Tomato Hat")(player);
  Onto("Fern Pen", "Honey Cap")(player);
  player.Wait(0.5f);
  EXPECT_GT(height("Tomato Hat", "Honey Pen"), 3) << "on the tip";
  EXPECT_LT(height("Honey Cap", "Fern Pen"), 1.6f) << "over the eyes";
  for (const char* cap : {"Tomato Hat", "Honey Cap"})
    EXPECT_FALSE(player.Thing(cap).Get<ContainableObject>()->Placed());
  player.Put("Honey Pen", kFrontRight);
  EXPECT_GT(height("Tomato Hat", "Honey Pen"), 3) << "it travels along";
}

}  // namespace
