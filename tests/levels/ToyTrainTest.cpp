#include "engine/maths/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kFirst = -4.1f, kLastButOne = 3.9f, kLast = 6.3f;

Move Couple(const char* wagon, float x) { return Put(wagon, {x, 0}); }

bool IsAwake(LevelPlayer& player, const char* toy) { return player.Thing(toy).Child("Awake")->IsActive(); }
bool Leans(LevelPlayer& player, const char* toy) { return ShorterTurn(player.Thing(toy).Rotation(), 0) < -15; }

void LiftGate(LevelPlayer& player) {
  player.Until("all sleep", [&] { return Leans(player, "Duck") && Leans(player, "Elephant"); }, 5);
  player.Click(player.At("Gate") + Vec2{-0.5f, -3});
}

const LevelSolution s_solution{
    "Toy Train",
    "Shuffleables_0",
    {Couple("Mouse Wagon", kFirst), Couple("Elephant Wagon", kLast), Couple("Bear Wagon", kLastButOne), LiftGate}};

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

TEST(ToyTrain, PushesAgainstTheTailWhileAllSleep) {
  LevelPlayer player("Toy Train");
  const auto isLifted = [&] { return player.Thing("Gate").Get<SpriteRenderer>()->sprite->name == "tail_gate_up"; };
  player.Click(player.At("Gate") + Vec2{-0.5f, -3});
  player.Until("it lifts in vain", isLifted, 1);
  player.Until("it hangs again", [&] { return !isLifted(); }, 2);
  const auto pushes = [&] { return player.At("Train").x < -0.8f; };
  for (int frame = 0; frame < 240; ++frame, player.Frames()) ASSERT_FALSE(pushes());
  player.Put("Mouse Wagon", {kFirst, 0});
  for (int i = 0; i < 2; ++i) {
    player.Until("it wants to be off", pushes, 6);
    player.Until("the tail gives", [&] { return SignedAngle(player.Thing("Gate").Rotation()) < -3; }, 1);
    player.Until("it springs back", [&] { return player.At("Train").x == 0; }, 3);
  }
  player.Until("it pushes", pushes, 7);
  player.Put("Duck Wagon", {kFirst, 0});
  for (int frame = 0; frame < 240; ++frame, player.Frames()) ASSERT_FALSE(pushes());
  for (const char* wagon : {"Duck", "Mouse", "Elephant", "Bear", "Rabbit"})
    EXPECT_NEAR(std::remainder(player.At(std::string(wagon) + " Wagon").x + 3.7f, 2.4f), 0, 0.01f) << wagon;
}

TEST(ToyTrain, ThrowsWhoeverIsLastOutOfItsWagon) {
  LevelPlayer player("Toy Train");
  player.Put("Mouse Wagon", {kFirst, 0});
  for (const char* last : {"Duck", "Bear"}) {
    player.Put(std::string(last) + " Wagon", {kLast, 0});
    LiftGate(player);
    player.Until("it lies behind its wagon", [&] { return player.At(last).x > 7.4f && IsAwake(player, last); }, 3);
    player.Until("the others are awake", [&] { return IsAwake(player, "Rabbit") && IsAwake(player, "Mouse"); }, 1);
    player.Wait(0.8f);
    EXPECT_FALSE(IsAwake(player, "Elephant")) << "nothing can move it";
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

TEST(ToyTrain, OnlyTheBearAndTheMouseBearTheElephant) {
  LevelPlayer player("Toy Train");
  player.Put("Mouse Wagon", {kFirst, 0});
  player.Put("Elephant Wagon", {kLast, 0});
  for (const char* neighbour : {"Rabbit", "Duck"}) {
    if (player.At(std::string(neighbour) + " Wagon").x < 3)
      player.Put(std::string(neighbour) + " Wagon", {kLastButOne, 0});
    const auto size = [&] { return player.Thing(neighbour).LocalScale().y; };
    player.Until("it is squashed", [&] { return size() < 0.6f; }, 3);
    player.Until("all are awake", [&] { return IsAwake(player, "Mouse") && IsAwake(player, "Elephant"); }, 2);
    player.Until("it springs up", [&] { return size() > 0.95f; }, 2);
  }
  EXPECT_TRUE(player.Solution().empty());
}

TEST(ToyTrain, TheElephantShakesAllOthersAsItIsPutDown) {
  LevelPlayer player("Toy Train");
  player.Try("Duck Wagon", {0.5f, 0});
  const auto shakes = [&] { return std::abs(player.At("Train").y) > 0.02f; };
  for (int frame = 0; frame < 60; ++frame, player.Wait(1 / 60.0f)) ASSERT_FALSE(shakes());
  player.Try("Elephant Wagon", {0.5f, 0});
  player.Until("the train shakes", shakes, 1);
}

TEST(ToyTrain, WhatHangsAboveAnswersTheHand) {
  LevelPlayer player("Toy Train");
  const Vec2 cap = player.At("Cap");
  player.Click(cap + Vec2{0, 0.3f});
  player.Until("it flies up", [&] { return player.At("Cap").y > cap.y + 0.5f; }, 1);
  player.Until("it sits again", [&] { return Length(player.At("Cap") - cap) < 0.01f; }, 4);
  const Lamp& light = *player.Thing("Lamp").Get<Lamp>();
  player.Click(player.At("Lamp"));
  player.Until("it is out", [&] { return light.reach < 1; }, 1);
  player.Until("it shines", [&] { return light.reach == 6; }, 2);
  const Lamp& lantern = *player.Thing("Lantern Light").Get<Lamp>();
  player.Click(player.At("Lantern Light"));
  player.Until("the mouse's lantern flickers", [&] { return lantern.reach < 1; }, 1);
}

TEST(ToyTrain, AToyThatIsTakenByItsHeadBringsItsWagon) {
  LevelPlayer player("Toy Train");
  const Vec2 head = player.At("Rabbit") + Vec2{0, 2.5f};
  player.Drag(head, {kFirst, head.y});
  player.Until("it is in front", [&] { return player.At("Rabbit Wagon").x < -3; }, 1);
}

TEST(ToyTrain, RocksWhenItWhistles) {
  LevelPlayer player("Toy Train");
  auto isStill = [&] { return player.Thing("Mouse Wagon").Rotation() == 0; };
  player.Click({-6.1f, -1.9f});
  player.Until("its wagons rock", [&] { return !isStill(); }, 1);
  player.Until("they stand", isStill, 1);
}

}  // namespace
