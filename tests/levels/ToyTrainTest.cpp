#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Couple(const char* wagon, float x) { return Put(wagon, {x, 0}); }

const LevelSolution s_solution{
    "Toy Train",
    "Shuffleables_0",
    {Couple("Bear Wagon", -4.1f), Couple("Rabbit Wagon", -1.9f), Couple("Mouse Wagon", 6.2f)}};

TEST(ToyTrain, GoesRoundWithAllItsWagons) {
  LevelPlayer player("Toy Train");
  for (const Move& move : s_solution.moves) move(player);
  player.Until("the tail rises", [&] { return player.Thing("Gate").Rotation() > 90; }, 3);
  player.Until("it has left", [&] { return player.At("Mouse Wagon").x < -10; }, 4);
  EXPECT_EQ(player.At("Gate").x, -8.05f);
  player.Until("it is back", [&] { return player.At("Train").x == 0; }, 4);
  EXPECT_EQ(player.Thing("Gate").Rotation(), 0);
  EXPECT_FALSE(player.Level()->Completed()) << "it is praised when all of it is seen";
}

TEST(ToyTrain, RocksWhenItWhistles) {
  LevelPlayer player("Toy Train");
  auto isStill = [&] { return player.Thing("Mouse Wagon").Rotation() == 0; };
  player.Click({-6.1f, -1.9f});
  player.Until("its wagons rock", [&] { return !isStill(); }, 1);
  player.Until("they stand", isStill, 1);
}

}  // namespace
