#include "game/answers/Answers.h"
#include "game/levels/layer_cake/BlowsAtCandle.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Slide(int layer, float to) {
  return [=](LevelPlayer& player) {
    const std::string name = "Layer " + std::to_string(layer);
    player.Put(name, {to, player.At(name).y});
  };
}
void OpenCurtains(LevelPlayer& player) {
  player.Until("the day looks in", [&] { return player.Thing("Gap").IsActive(); }, 4);
  player.Put("Cord", {4.5f, 2.75f});
}

const LevelSolution s_bows{"Layer Cake",
                           "StackablesY_0",
                           {Slide(2, -1.2f), Slide(3, -2.3f), Slide(4, -3.4f), Slide(5, -4.4f), OpenCurtains},
                           1,
                           2.5f};

// How deep the flame nods at the next breath.
float Nods(LevelPlayer& player) {
  float most = 0;
  for (int i = 0; i < 90; ++i) {
    player.Frames(1);
    if (i > 20) most = std::max(most, player.Thing("Birthday Child").Get<BlowsAtCandle>()->Lean());
  }
  return most;
}

TEST(LayerCake, HasAFlameThatNodsDeeperTheNearerItLeans) {
  LevelPlayer player("Layer Cake");
  for (int layer : {2, 3, 4, 5}) Slide(layer, 0)(player);
  const float straight = Nods(player);
  EXPECT_GT(straight, 8);
  Slide(5, 1.5f)(player);
  EXPECT_LT(Nods(player), straight - 2) << "it leans away";
  Slide(5, -1.5f)(player);
  Slide(4, -1.5f)(player);
  EXPECT_GT(Nods(player), straight + 15) << "almost";
  EXPECT_TRUE(player.Thing("Flame").IsActive());
  EXPECT_EQ(player.Solution(), "");
  Slide(3, -1.5f)(player);
  player.Until("the flame is out", [&] { return !player.Thing("Flame").IsActive(); }, 2);
  OpenCurtains(player);
  EXPECT_EQ(player.Solution(), "StackablesY_0");
}

TEST(LayerCake, OnlyTheCurtainsOpenTheCurtains) {
  LevelPlayer player("Layer Cake");
  const auto isTouched = [&](const char* layer) {
    player.Click(player.At(layer));
    return player.Thing(layer).Get<Answers>()->IsMoving();
  };
  EXPECT_TRUE(isTouched("Layer 1")) << "it sticks to the stand";
  for (const auto& [layer, to] : {std::pair{2, -1.2f}, {3, -2.3f}, {4, -3.4f}, {5, -4.4f}}) Slide(layer, to)(player);
  player.Until("the day looks in", [&] { return player.Thing("Gap").IsActive(); }, 4);
  player.Wait(1);
  player.Try("Layer 5", {2, 2.04f});
  EXPECT_EQ(player.At("Cord").x, 0);
  EXPECT_TRUE(isTouched("Layer 5"));
}

TEST(LayerCake, NeverHidesTheCat) {
  LevelPlayer player("Layer Cake");
  for (int layer : {5, 4, 3, 2})
    player.Try("Layer " + std::to_string(layer), {-8, player.At("Layer " + std::to_string(layer)).y});
  EXPECT_GT(player.At("Layer 5").x, -4.7f) << "what rides along stays beside it, too";
}

TEST(LayerCake, StaysInOrderWhileItSways) {  // back, out of the place that its top had only just reached
  LevelPlayer player("Layer Cake");
  for (int layer : {2, 3, 4}) Slide(layer, 0)(player);
  Slide(5, -0.04f)(player);
  for (int layer : {2, 3})
    player.Try("Layer " + std::to_string(layer), {-9, player.At("Layer 2").y + 1.2f * (layer - 2)});
  OpenCurtains(player);
  EXPECT_FALSE(player.Thing("Flame").IsActive());
  EXPECT_EQ(player.Solution(), "StackablesY_0");
}

TEST(LayerCake, WhatStandsInFullColourAnswersTheHand) {
  LevelPlayer player("Layer Cake");
  for (auto [thing, at] : {std::pair<const char*, Vec2>{"High Chair", {-7.3f, -2}},
                           {"Candle", player.At("Candle")},
                           {"Stand", {0, -3.6f}},
                           {"Stand", {1.9f, -3.4f}}}) {
    player.Click(at);
    player.Frames();
    EXPECT_TRUE(player.Thing(thing).Get<Answers>()->IsMoving()) << thing;
    player.Wait(1);
  }
}

}  // namespace
