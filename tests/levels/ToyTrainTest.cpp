#include "engine/maths/Numbers.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Couple(const char* wagon, float x) { return Put(wagon, {x, 0}); }

const LevelSolution s_solution{"Toy Train", "Shuffleables_0", {Couple("Mouse Wagon", -4.1f)}, 0, 2};

bool IsAwake(LevelPlayer& player, const char* toy) { return player.Thing(toy).Child("Awake")->IsActive(); }

TEST(ToyTrain, GoesRoundWithWhoeverLeansOnTheMouse) {
  LevelPlayer player("Toy Train");
  player.Put("Elephant Wagon", {-1.9f, 0});
  player.Put("Mouse Wagon", {-4.1f, 0});
  player.Until("they lean on it", [&] { return player.Thing("Elephant").Rotation() > 15; }, 1.5f);
  EXPECT_GT(ShorterTurn(player.Thing("Mouse").Rotation(), 0), 5) << "and it on them";
  player.Until("it has left", [&] { return player.At("Duck Wagon").x < -10; }, 5);
  EXPECT_FALSE(IsAwake(player, "Duck"));
  player.Until("it is back", [&] { return player.At("Train").x == 0; }, 4);
  EXPECT_FALSE(player.Level()->Completed()) << "it is praised when all of it is seen";
}

TEST(ToyTrain, WhoeverHasNoShoulderFallsAndWakesAll) {
  LevelPlayer player("Toy Train");
  for (const char* first : {"Bear", "Elephant"}) {
    player.Put(std::string(first) + " Wagon", {-4.1f, 0});
    player.Until("it falls on the engine", [&] { return player.Thing(first).Rotation() > 40; }, 3);
    player.Until("all are awake", [&] { return IsAwake(player, first) && IsAwake(player, "Rabbit"); }, 1);
    player.Until("it sits again", [&] { return std::abs(ShorterTurn(player.Thing(first).Rotation(), 0)) < 1; }, 3);
  }
  EXPECT_TRUE(player.Solution().empty());
}

TEST(ToyTrain, RocksWhenItWhistles) {
  LevelPlayer player("Toy Train");
  auto isStill = [&] { return player.Thing("Mouse Wagon").Rotation() == 0; };
  player.Click({-6.1f, -1.9f});
  player.Until("its wagons rock", [&] { return !isStill(); }, 1);
  player.Until("they stand", isStill, 1);
}

}  // namespace
