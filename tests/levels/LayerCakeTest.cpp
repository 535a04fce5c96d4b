#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Straighten(int layer) {
  return [=](LevelPlayer& player) {
    const std::string name = "Layer " + std::to_string(layer);
    player.Put(name, {0.05f, player.At(name).y});
  };
}

const LevelSolution s_fromBelow{
    "Layer Cake", "StackablesY_0", {Straighten(2), Straighten(3), Straighten(4), Straighten(5)}};

TEST(LayerCake, SlipsAgainForWhoeverBeginsOnTop) {
  LevelPlayer player("Layer Cake");
  for (int layer : {5, 4, 3, 2}) Straighten(layer)(player);
  EXPECT_TRUE(player.Loose("Layer 2").Placed());
  EXPECT_FALSE(player.Loose("Layer 3").Placed());
  EXPECT_EQ(player.Solution(), "");
  for (int layer : {3, 4, 5}) Straighten(layer)(player);
  EXPECT_EQ(player.Solution(), "StackablesY_0");
  EXPECT_NEAR(player.At("Layer 5").x, 0, 1e-3f);
}

}  // namespace
