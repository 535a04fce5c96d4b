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

TEST(LayerCake, TremblesUntilItStandsStraight) {
  LevelPlayer player("Layer Cake");
  auto mostTurnOfTheTop = [&] {
    float most = 0;
    for (int i = 0; i < 60; ++i) {
      player.Frames(1);
      most = std::max(most, std::abs(ShorterTurn(0, player.Thing("Layer 5").Rotation())));
    }
    return most;
  };
  Straighten(4)(player);
  EXPECT_GT(mostTurnOfTheTop(), 0.5f);
  Straighten(2)(player);
  EXPECT_LT(mostTurnOfTheTop(), 0.01f);
}

}  // namespace
