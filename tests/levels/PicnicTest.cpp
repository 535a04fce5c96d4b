#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/picnic/TupperwareLidObject.h"
#include "game/levels/picnic/TupperwareLids.h"
#include "game/levels/picnic/TupperwareNesting.h"
#include "tests/levels/Thoughts.h"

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
const std::vector<Move> s_snack{Pack("Melon 1"), Pack("Melon 2"), Pack("Dumpling 1")};
const std::vector<Move> s_lunch{Pack("Pie 1"), Pack("Pie 2"), Pack("Dumpling 3"), Pack("Dumpling 2")};
const std::vector<Move> s_tea{Pack("Melon 3"), Pack("Melon 4"), Pack("Dumpling 4"), Pack("Pie 3")};
const std::vector<Move> s_lids{Cover("Narrow Lid"), Cover("Heart Lid"), Cover("Wide Lid")};

std::vector<Move> All(std::initializer_list<std::vector<Move>> parts) {
  std::vector<Move> all;
  for (const std::vector<Move>& part : parts) all.insert(all.end(), part.begin(), part.end());
  return all;
}
const LevelSolution s_picnic{"Picnic", "Lids_0", All({s_snack, s_lunch, s_tea, s_lids})};

struct Picnic : testing::Test {
  LevelPlayer player{"Picnic"};
  void Do(const std::vector<Move>& moves) {
    for (const Move& move : moves) move(player);
  }
  float Size(const char* box) { return player.Thing(box).LocalScale().x; }
  float Angle(const char* box) { return SignedAngle(player.Thing(box).LocalRotation()); }
};

TEST_F(Picnic, AllBoxesShrinkAndTurnAgainEachTime) {
  Do(s_snack);
  player.Wait(2);
  EXPECT_NEAR(Size("Snack"), 0.58f, 0.001f);
  EXPECT_NEAR(Angle("Snack"), -3, 0.01f);
  EXPECT_NEAR(Size("Lunch"), 1, 0.001f);
  EXPECT_NEAR(Angle("Lunch"), 0, 0.01f);
  EXPECT_FALSE(player.Loose("Melon 1").Interactable());

  Do(s_lunch);
  player.Wait(2);
  EXPECT_NEAR(Size("Snack"), 0.58f * 0.58f, 0.001f) << "though it was twitching";
  EXPECT_NEAR(Angle("Snack"), 2, 0.01f);
  EXPECT_NEAR(Size("Lunch"), 0.58f, 0.001f);
}

TEST_F(Picnic, WhatIsPackedTwitchesUnderWhatComes) {
  Do(s_snack);
  player.Wait(2);
  float largest = 0;
  player.Point(player.At("Pie 1"));
  player.Press();
  player.hand.MoveMouse(Player::OnScreen(kInTheBox));
  for (int i = 0; i < 30; ++i, player.Frames()) largest = std::max(largest, Size("Snack"));
  EXPECT_GT(largest, 0.59f);
  player.Release();
  player.Wait(1);
  EXPECT_NEAR(Size("Snack"), 0.58f, 0.001f);
}

TEST_F(Picnic, WhatIsDroppedFromAboveFallsIntoTheBox) {
  Pack("Dumpling 1", {0.7f, 4})(player);
  player.Wait(1);
  EXPECT_TRUE(player.Loose("Dumpling 1").HasPlace());
  EXPECT_GT(player.At("Dumpling 1").y, -3.6f) << "on its floor";
}

TEST_F(Picnic, NothingFloatsInABox) {
  Pack("Melon 1", {0.7f, 1})(player);
  player.Wait(0.5f);
  EXPECT_LT(player.At("Melon 1").y, -2.5f);
  Do({Pack("Melon 2"), Pack("Dumpling 1")});
  player.Wait(0.3f);
  EXPECT_GT(player.At("Dumpling 1").y, -2) << "it lies on the others";
}

TEST_F(Picnic, WhatIsLetGoOverSomethingLandsOnIt) {
  Do(s_snack);
  Do({Pack("Pie 1", {2.4f, 3}), Pack("Dumpling 3", {2.4f, 3}), Pack("Dumpling 2", {-0.8f, 3})});
  player.Wait(0.5f);
  const Vec2 on = player.At("Dumpling 3") - player.At("Pie 1");
  EXPECT_LT(std::abs(on.x), 0.2f);
  EXPECT_GT(on.y, 1);
  EXPECT_LT(player.At("Dumpling 2").x, 0) << "there the floor is free";
}

TEST_F(Picnic, WhatLosesItsHoldComesDown) {
  Do(s_snack);
  Do({Pack("Pie 1", {-1, -2}), Pack("Pie 2", {2.4f, -2}), Pack("Dumpling 3", {2.4f, -1})});
  player.Wait(0.3f);
  const Vec2 below = player.At("Pie 2"), above = player.At("Dumpling 3");
  ASSERT_GT(above.y, below.y + 1);
  player.Put("Pie 1", {4.7f, -3});
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("Dumpling 3") - above), 0.01f) << "it still has its hold";
  player.Put("Pie 2", {7.2f, -3});
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("Dumpling 3") - below), 0.01f);
}

TEST_F(Picnic, NothingGetsIntoABoxByItself) {
  Do(s_snack);
  for (float x : {4.3f, 4.7f, 6.1f, 7.2f}) {
    SCOPED_TRACE(x);
    Do({Pack("Dumpling 2")});
    player.Wait(0.5f);
    player.Put("Dumpling 2", {x, -4});  // beside the box, onto what lies there
    player.Wait(1.5f);
    for (const char* food : {"Dumpling 2", "Dumpling 3", "Pie 1", "Pie 2"})
      EXPECT_FALSE(player.Loose(food).InsideTarget()) << food;
  }
}

TEST_F(Picnic, WhatIsSoftThrowsOffWhatIsFirm) {
  const Vec2 home = player.At("Melon 2");
  Do({Pack("Dumpling 1"), Pack("Melon 1"), Pack("Melon 2")});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Melon 2") - home), 0.5f);
  EXPECT_FALSE(player.Thing("Lunch").IsActive());

  player.Put("Dumpling 1", {-3.5f, -3});
  Do({Pack("Melon 2"), Pack("Dumpling 1")});
  player.Until("the next box comes", [&] { return player.Thing("Lunch").IsActive(); }, 2);
}

TEST_F(Picnic, TheLidsCanBeTakenHoweverSlowlyTheLastBoxIsPacked) {
  Do(s_snack), Do(s_lunch);
  Do({Pack("Melon 3"), Pack("Melon 4")});
  player.Thing("Pile").Get<TupperwareNesting>()->phaseTransitionDelay = 2.5f;  // longer than the boxes take to shrink
  Do({Pack("Dumpling 4"), Pack("Pie 3")});
  player.Wait(4);
  EXPECT_TRUE(player.Level()->interactable());
  player.Put("Narrow Lid", kOnTheBox);
  EXPECT_TRUE(player.Loose("Narrow Lid").Placed());
  EXPECT_EQ(player.Solution(), "");
}

TEST_F(Picnic, ALidWhirlsWhereverItIsLetGoAndThePileFallsWithTheLastOne) {
  Do(s_snack), Do(s_lunch), Do(s_tea);
  player.Wait(3);
  const auto whirls = [&](const char* lid) {
    const float before = player.Thing(lid).Rotation();
    player.Wait(0.5f);
    return player.Thing(lid).Rotation() != before;
  };
  player.Put("Heart Lid", {-4, -2});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Heart Lid") - Vec2(-4, -2)), 0.3f);
  EXPECT_TRUE(whirls("Heart Lid"));
  Do({s_lids[0]});
  player.Wait(1);
  EXPECT_TRUE(whirls("Narrow Lid")) << "on the box, too";
  Do({s_lids[1], s_lids[2]});
  EXPECT_EQ(player.Solution(), "Lids_0");
  player.Until("all has toppled", [&] { return player.At("Wide Lid").y < -7.5f; }, 5);
}

TEST_F(Picnic, OnlyItsSceneryIsSeenToLeave) {
  player.Wait(1);
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionOut>({.LevelInterface = player.Level()});
  player.Frames(2);
  EXPECT_FALSE(player.Thing("Pile").IsActive());
  EXPECT_TRUE(player.Thing("Wall").IsActive());
}

TEST_F(Picnic, EachLidShakesThePileAndAntsAskForTheOthers) {
  Do(s_snack), Do(s_lunch), Do(s_tea);
  player.Wait(3);
  const auto hasAnts = [&](const char* lid) { return player.Thing(lid).Child("Ants")->IsActive(); };
  player.Wait(4);
  EXPECT_FALSE(hasAnts("Wide Lid")) << "nothing lies on the box yet";
  player.Drag("Narrow Lid", kOnTheBox);
  player.Until("the pile shakes", [&] { return Angle("Pile") < -3; }, 1);
  EXPECT_TRUE(player.Thing("Curse").IsActive());
  player.Until("ants ask for another", [&] { return hasAnts("Wide Lid") && hasAnts("Heart Lid"); }, 2);
  EXPECT_FALSE(hasAnts("Narrow Lid"));

  player.Until("the cat thinks of some on each other", [&] { return SomebodyThinks(player); });
  player.Wait(4);

  player.Try("Narrow Lid", {-5, 2});
  player.Until("the cat thinks of some on each other", [&] { return SomebodyThinks(player); });
  EXPECT_FALSE(hasAnts("Wide Lid"));

  player.Put("Wide Lid", kOnTheBox);
  player.Put("Narrow Lid", kOnTheBox);
  player.Wait(0.5f);
  player.Try("Narrow Lid", {-5, 2});
  player.Wait(0.6f);
  EXPECT_FALSE(SomebodyThinks(player)) << "one is left on it, so the ants answer";
}

TEST_F(Picnic, WithOneLidTakenOffTheOthersStayInTheAir) {
  Do(s_snack), Do(s_lunch), Do(s_tea);
  player.Wait(3);
  for (int i = 0; i < 3; ++i) {
    player.Put("Narrow Lid", kOnTheBox);
    player.Wait(6);
    player.Try("Narrow Lid", {-4, 3});
    player.Wait(1);
    for (const char* lid : {"Wide Lid", "Heart Lid"}) EXPECT_FALSE(player.Loose(lid).Placed()) << lid;
  }
}

}  // namespace
