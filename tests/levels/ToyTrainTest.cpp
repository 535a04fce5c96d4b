#include "engine/maths/Numbers.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kFirst = -4.1f, kLast = 6.3f;

Move Couple(const char* wagon, float x) { return Put(wagon, {x, 0}); }

bool IsAwake(LevelPlayer& player, const char* toy) { return player.Thing(toy).Child("Awake")->IsActive(); }
bool Leans(LevelPlayer& player, const char* toy) { return ShorterTurn(player.Thing(toy).Rotation(), 0) < -15; }

void LiftGate(LevelPlayer& player) {
  player.Until("all sleep", [&] { return Leans(player, "Duck") && Leans(player, "Elephant"); }, 5);
  player.Click(player.At("Gate") + Vec2{-0.5f, -3});
}

const LevelSolution s_solution{
    "Toy Train", "Shuffleables_0", {Couple("Mouse Wagon", kFirst), Couple("Elephant Wagon", kLast), LiftGate}, 1, 2};

TEST(ToyTrain, GoesRoundWithTheMouseInFrontAndTheElephantBehind) {
  LevelPlayer player("Toy Train");
  player.Put("Rabbit Wagon", {-1.9f, 0});
  player.Put("Elephant Wagon", {kLast, 0});
  player.Put("Mouse Wagon", {kFirst, 0});
  LiftGate(player);
  player.Until("it has left", [&] { return player.At("Duck Wagon").x < -10; }, 5);
  EXPECT_FALSE(IsAwake(player, "Duck"));
  player.Until("it is back", [&] { return player.At("Train").x == 0; }, 4);
  EXPECT_FALSE(player.Level()->Completed()) << "it is praised when all of it is seen";
}

TEST(ToyTrain, ThrowsWhoeverIsLastOutOfItsWagon) {
  LevelPlayer player("Toy Train");
  player.Put("Mouse Wagon", {kFirst, 0});
  for (const char* last : {"Duck", "Bear"}) {
    player.Put(std::string(last) + " Wagon", {kLast, 0});
    LiftGate(player);
    player.Until("it lies behind its wagon", [&] { return player.At(last).x > 7.4f && IsAwake(player, last); }, 3);
    player.Until("all are awake", [&] { return IsAwake(player, "Elephant"); }, 1);
    player.Until("it sits again", [&] { return player.At(last).x < 6.1f; }, 3);
    EXPECT_TRUE(player.Solution().empty());
    player.Until("the train is back", [&] { return player.At("Train").x == 0; }, 2);
  }
  player.Put("Elephant Wagon", {kLast, 0});
  LiftGate(player);
  player.Until("it has left", [&] { return player.At("Duck Wagon").x < -10; }, 5);
}

TEST(ToyTrain, WhoeverHasNoShoulderFallsAndWakesAll) {
  LevelPlayer player("Toy Train");
  for (const char* first : {"Bear", "Elephant"}) {
    player.Put(std::string(first) + " Wagon", {kFirst, 0});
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
