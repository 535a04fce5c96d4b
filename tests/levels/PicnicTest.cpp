#include "game/flow/LevelInterface.h"
#include "game/levels/nesting/TupperwareLidObject.h"
#include "game/levels/nesting/TupperwareLids.h"
#include "game/levels/nesting/TupperwareNesting.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kInTheBox{0.7f, -1}, kOnTheBox{0.7f, 1.5f};

// Each box comes, and then what goes into it.
Move Pack(const char* food, Vec2 to = kInTheBox) {
  return [=](LevelPlayer& player) {
    player.Until("it is there", [&] { return player.Level()->interactable() && player.Thing(food).IsActive(); });
    player.Put(food, to);
  };
}
Move Cover(const char* lid) {
  return [=](LevelPlayer& player) {
    player.Until("it has flown in", [&] { return player.Level()->interactable() && player.Thing(lid).IsActive(); });
    player.Wait(2);
    player.Put(lid, kOnTheBox);
  };
}
const std::vector<Move> s_peas{Pack("Pea 1"), Pack("Pea 3"), Pack("Pea 2"), Pack("Pea 4")};
const std::vector<Move> s_dumplings{Pack("Dumpling 1"), Pack("Dumpling 4"), Pack("Dumpling 3"), Pack("Dumpling 2")};
const std::vector<Move> s_pies{Pack("Pie 1"), Pack("Pie 2"), Pack("Pie 3")};
const std::vector<Move> s_lids{Cover("Narrow Lid"), Cover("Heart Lid"), Cover("Wide Lid")};

std::vector<Move> All(std::initializer_list<std::vector<Move>> parts) {
  std::vector<Move> all;
  for (const std::vector<Move>& part : parts) all.insert(all.end(), part.begin(), part.end());
  return all;
}
const LevelSolution s_picnic{"Picnic", "Lids_0", All({s_peas, s_dumplings, s_pies, s_lids})};

struct Picnic : testing::Test {
  LevelPlayer player{"Picnic"};
  void Do(const std::vector<Move>& moves) {
    for (const Move& move : moves) move(player);
  }
  float Size(const char* box) { return player.Thing(box).LocalScale().x; }
  float Angle(const char* box) { return SignedAngle(player.Thing(box).LocalRotation()); }
};

TEST_F(Picnic, AllBoxesShrinkAndTurnAgainEachTime) {
  Do(s_peas);
  player.Wait(2);
  EXPECT_NEAR(Size("Peas"), 0.58f, 0.001f);
  EXPECT_NEAR(Angle("Peas"), -3, 0.01f);
  EXPECT_NEAR(Size("Dumplings"), 1, 0.001f);
  EXPECT_NEAR(Angle("Dumplings"), 0, 0.01f);
  EXPECT_FALSE(player.Loose("Pea 1").Interactable());

  Do(s_dumplings);
  player.Wait(2);
  EXPECT_NEAR(Size("Peas"), 0.58f * 0.58f, 0.001f) << "though it was twitching";
  EXPECT_NEAR(Angle("Peas"), 2, 0.01f);
  EXPECT_NEAR(Size("Dumplings"), 0.58f, 0.001f);
}

TEST_F(Picnic, WhatIsPackedTwitchesUnderWhatComes) {
  Do(s_peas);
  player.Wait(2);
  float largest = 0;
  player.Point(player.At("Dumpling 1"));
  player.Press();
  for (int i = 0; i < 30; ++i) {
    player.Point(Lerp(player.At("Dumpling 1"), kInTheBox, 0.2f));
    largest = std::max(largest, Size("Peas"));
  }
  EXPECT_GT(largest, 0.6f);
  player.Release();
  player.Wait(1);
  EXPECT_NEAR(Size("Peas"), 0.58f, 0.001f);
}

TEST_F(Picnic, NothingFloatsInABox) {
  Pack("Pea 1", {0.7f, 1})(player);
  player.Wait(0.5f);
  EXPECT_LT(player.At("Pea 1").y, -2.5f);
  Do({Pack("Pea 2"), Pack("Pea 3"), Pack("Pea 4")});
  player.Wait(0.3f);
  EXPECT_GT(player.At("Pea 4").y, -2) << "it lies on the others";
}

TEST_F(Picnic, WhatLosesItsHoldComesDown) {
  Do(s_peas);
  Do({Pack("Dumpling 1"), Pack("Dumpling 2"), Pack("Dumpling 3")});
  player.Wait(0.3f);
  const Vec2 below = player.At("Dumpling 2");
  ASSERT_GT(player.At("Dumpling 3").y, below.y + 1);
  player.Put("Dumpling 2", {6, -3});
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("Dumpling 3") - below), 0.01f);
  Do({Pack("Dumpling 2"), Pack("Dumpling 4")});
  player.Wait(2);
  EXPECT_TRUE(player.Thing("Pies").IsActive());
}

TEST_F(Picnic, TheLidsCanBeTakenHoweverSlowlyTheLastBoxIsPacked) {
  Do(s_peas), Do(s_dumplings);
  Pack("Pie 1")(player);
  player.Thing("Pile").Get<TupperwareNesting>()->phaseTransitionDelay = 2.5f;  // longer than the boxes take to shrink
  Do({Pack("Pie 2"), Pack("Pie 3")});
  player.Wait(4);
  EXPECT_TRUE(player.Level()->interactable());
  player.Put("Narrow Lid", kOnTheBox);
  EXPECT_TRUE(player.Thing("Curse").IsActive());
  EXPECT_EQ(player.Solution(), "");
}

TEST_F(Picnic, ALidStaysInTheAirAndThePileFallsWithTheLastOne) {
  Do(s_peas), Do(s_dumplings), Do(s_pies);
  player.Wait(3);
  player.Put("Heart Lid", {-4, -2});
  player.Wait(1);
  EXPECT_NEAR(player.At("Heart Lid").y, -2, 0.3f);
  Do(s_lids);
  EXPECT_EQ(player.Solution(), "Lids_0");
  player.Until("all has toppled", [&] { return !player.Thing("Pile").IsActive(); }, 5);
}

}  // namespace
