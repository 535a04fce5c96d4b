#include "game/behaviours/looks/Answers.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kTin{-4.9f, 0}, kPlate{6.7f, 1.7f}, kAside{1.3f, -0.5f}, kButton{-6, -1.2f}, kReel{-3.8f, -1.2f},
    kScissors{-4.9f, 1};

const LevelSolution s_solution{"Tin",
                               "Draggables_0",
                               {Put("Lid", kAside), Put("Biscuit", kPlate), Put("Scissors", kScissors),
                                Put("Button", kButton), Put("Reel", kReel), Put("Lid", kTin)},
                               true};

TEST(Tin, NothingGoesInOrOutUnderTheLid) {
  LevelPlayer player("Tin");
  player.Put("Button", kButton);
  EXPECT_FALSE(player.Loose("Button").InsideTarget());
  player.Put("Button", kAside);
  EXPECT_FALSE(player.Loose("Biscuit").Selectable()) << "keys don't find it";
  player.Point(kButton);
  player.Press();
  EXPECT_EQ(GameCursor::Input()->interactedObj, &player.Thing("Lid"));
}

TEST(Tin, NothingWrongIsShutIn) {
  LevelPlayer player("Tin");
  player.Put("Lid", kAside);
  player.Put("Reel", kButton + Vec2{0.3f, 2});
  player.Put("Lid", kTin);
  player.Wait(2);
  EXPECT_FALSE(player.Loose("Lid").Placed());
  EXPECT_GT(Length(player.At("Lid") - player.At("Reel")), 3) << "it slides off what lies wrong";
}

TEST(Tin, WhatLayOnTheBiscuitCountsOnceThatHasGone) {
  LevelPlayer player("Tin");
  player.Put("Lid", kAside);
  player.Put("Button", kButton);
  player.Wait(0.5f);
  EXPECT_FALSE(player.Loose("Button").Placed());
  player.Point(kButton + Vec2{-0.94f, 0});  // its edge looks out
  player.Press();
  player.Point(kPlate);
  player.Release();
  player.Wait(0.5f);
  EXPECT_TRUE(player.Loose("Biscuit").Placed());
  EXPECT_TRUE(player.Loose("Button").Placed());
}

TEST(Tin, TheShutLidSendsThingsBack) {
  LevelPlayer player("Tin");
  player.Put("Lid", kAside);
  player.Put("Biscuit", kPlate);
  player.Put("Lid", kTin);
  const Vec2 lay = player.At("Button");
  player.Try("Button", kButton);
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("Button") - lay), 0.1f);
}

TEST(Tin, TheBiscuitHopsWhenItAloneIsNotPutAway) {
  LevelPlayer player("Tin");
  for (const Move& move : {Put("Lid", kAside), Put("Biscuit", {-1, -4}), Put("Scissors", kScissors),
                           Put("Button", kButton), Put("Reel", kReel)})
    move(player);
  const Answers& biscuit = *player.Thing("Biscuit").Get<Answers>();
  for (int second = 0; second < 8; ++second, player.Wait(1)) EXPECT_FALSE(biscuit.IsMoving());
  player.Put("Lid", kTin);
  player.Until("it hops", [&] { return biscuit.IsMoving(); }, 8);
  player.Put("Biscuit", kPlate);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Tin, WhatTheLidLayOverCountsOnceItIsLifted) {
  LevelPlayer player("Tin");
  for (const Move& move : {Put("Lid", {-1.9f, 0}), Put("Biscuit", kPlate), Put("Scissors", kScissors),
                           Put("Button", kButton), Put("Reel", kReel), Put("Lid", kTin)})
    move(player);
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Tin, TheTailAnswers) {
  LevelPlayer player("Tin");
  player.Point({-1.9f, 3.6f});
  EXPECT_TRUE(GameCursor::Input()->isPointing());
}

}  // namespace
