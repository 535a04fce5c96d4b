#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

static const LevelSolution s_solution{
    "Tin",
    "Draggables_0",
    {Put("Lid", {0, -1}), Put("Coin", {3.4f, 1.3f}), Put("Button", {-3.5f, 0.5f}), Put("Lid", {-3.5f, 0.5f})}};

TEST(Tin, NothingGoesInOrOutUnderTheLid) {
  LevelPlayer player("Tin");
  const Vec2 tin = player.At("Open Tin");
  player.Point(tin + Vec2{1, 0});
  player.Press();
  EXPECT_EQ(GameCursor::Input()->interactedObj, &player.Thing("Lid"));
  player.Release();
  player.Put("Button", tin);
  EXPECT_FALSE(player.Loose("Button").InsideTarget());
  player.Put("Button", {0.4f, -3.1f});
  EXPECT_FALSE(player.Loose("Coin").Selectable()) << "keys don't find it either";

  player.Point({6.3f, -2.6f});
  EXPECT_TRUE(GameCursor::Input()->isPointing()) << "a bell is to be pressed";

  player.Put("Knob", {0, -1});  // the handle lifts the lid
  EXPECT_NEAR(player.At("Lid").x, 0, 0.2f);
  player.Put("Button", tin + Vec2{0.7f, 0.7f});
  EXPECT_FALSE(player.Loose("Button").Placed()) << "the coin is in its way";
  player.Put("Coin", {3.4f, 1.3f});
  EXPECT_TRUE(player.Loose("Button").Placed()) << "no more";
  EXPECT_EQ(player.Solution(), "");
  player.Put("Lid", tin);
  EXPECT_EQ(player.Solution(), "Draggables_0");
  player.GoesOnTo("Pencil Case");
}
