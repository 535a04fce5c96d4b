#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const std::vector<Move> kTidyUp{Put("Hat", {3.9f, 3.1f}), Put("Sock", {-3.9f, -2.2f}), Put("Candle", {0, -2.2f}),
                                Put("Cup", {3.9f, -2.2f})};

void AwaitLetter(LevelPlayer& player) {
  player.Until("the cat has swept the table", [&] { return !player.Thing("Sweeping Arm").IsActive(); });
}

std::vector<Move> Moves() {
  std::vector<Move> moves = kTidyUp;
  moves.push_back([](LevelPlayer& player) {
    AwaitLetter(player);
    player.Put("Heart", {0, -2.3f});
  });
  return moves;
}
const LevelSolution s_letter{"Thank You", "Draggables_0", Moves(), true};

TEST(ThankYou, TheHeartHasNoPlaceUntilTheCatHasSweptAllAway) {
  LevelPlayer player("Thank You");
  player.Put("Heart", {0, -2.3f});
  EXPECT_FALSE(player.Loose("Heart").Placed());
  for (const Move& move : kTidyUp) move(player);
  EXPECT_GT(Length(player.At("Heart") - player.At("Candle")), 3) << "it made way";
  player.Try("Sock", {-7, 3});  // nobody gets it back from the cat
  EXPECT_TRUE(player.Loose("Sock").Placed());
  AwaitLetter(player);
  EXPECT_FALSE(player.Thing("Cloth").IsActive());
  for (const char* thing : {"Pencil", "Egg", "Hat", "Sock", "Candle", "Cup"})
    EXPECT_FALSE(player.Thing(thing).IsActive()) << thing;
}

TEST(ThankYou, WhatMakesWayStaysInThePicture) {
  LevelPlayer player("Thank You");
  player.Put("Hat", {-3.9f, -2.2f});
  player.Put("Sock", {-3.9f, -2.2f});
  player.Wait(1);
  EXPECT_TRUE(player.Loose("Sock").Placed());
  EXPECT_GT(player.Loose("Hat").collider->WorldBounds().Min().y, -5.1f);
}

TEST(ThankYou, ThePawGivesBackWhatItIsGiven) {
  LevelPlayer player("Thank You");
  const Vec2 lay = player.At("Heart");
  player.Try("Heart", {1.9f, 4.2f});
  EXPECT_GT(Length(player.At("Heart") - lay), 5) << "it feels it first";
  player.Wait(2);
  EXPECT_LT(Length(player.At("Heart") - lay), 0.1f);
  player.Point({0, 0});
}

TEST(ThankYou, TheHeartBeatsWhereItsPlaceShinesThroughAndSlidesBack) {
  LevelPlayer player("Thank You");
  kTidyUp[2](player);
  player.Wait(2.5f);
  const Vec2 lay = player.At("Heart");
  const SceneObject& below = *player.Thing("Candlelight").Child("Its Place");
  player.Try("Heart", {0, -2.3f});
  player.Until(
      "it beats", [&] { return below.LocalScale().x > 1.2f && player.Thing("Heart").Scale().x > 1.05f; }, 1);
  EXPECT_GT(Length(player.At("Heart") - lay), 5);
  player.Wait(3);
  EXPECT_LT(Length(player.At("Heart") - lay), 0.1f);
  EXPECT_TRUE(player.Loose("Candle").Placed());
}

TEST(ThankYou, TheHeartIsSweptAlongButNotOffTheTable) {
  LevelPlayer player("Thank You");
  player.Put("Heart", {-1.9f, 0.2f});
  for (const Move& move : kTidyUp) move(player);
  AwaitLetter(player);
  EXPECT_NEAR(player.At("Heart").x, -7.35f, 0.1f);
  player.Put("Heart", {0, -2.3f});
  EXPECT_TRUE(player.Loose("Heart").Placed());
}

}  // namespace
