#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kTin{-2.4f, 0}, kPlate{5.6f, 2.6f}, kAside{3.4f, -1}, kButton{-3.5f, -1.2f}, kReel{-1.3f, -1.2f},
    kScissors{-2.4f, 1};

const LevelSolution s_solution{
    "Tin",
    "Draggables_0",
    {Put("Lid", kAside), Put("Biscuit", kPlate), Put("Lid", {3.6f, 1.4f}), Put("Scissors", kScissors),
     Put("Button", kButton), Put("Reel", kReel), Put("Lid", kTin)}};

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

TEST(Tin, TheTailAnswers) {
  LevelPlayer player("Tin");
  player.Point({1.9f, 3});
  EXPECT_TRUE(GameCursor::Input()->isPointing());
}

}  // namespace
