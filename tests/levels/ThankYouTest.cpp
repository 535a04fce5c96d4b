#include <set>

#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kItsPlace = {3.7f, -0.35f};

const std::vector<Move> kLayTheTable{Put("Hat", {3.9f, 2.2f}), Put("Sock", {-3.9f, -2.5f}), Put("Candle", {0, -2.5f}),
                                     Put("Cup", {3.9f, -2.5f})};

void AwaitLetter(LevelPlayer& player) {
  player.Until("the cloth is gone", [&] { return !player.Thing("Cloth").IsActive(); }, 5);
  player.Wait(1);
}

std::vector<Move> Moves() {
  std::vector<Move> moves = kLayTheTable;
  moves.push_back([](LevelPlayer& player) {
    AwaitLetter(player);
    player.Put("Heart", kItsPlace);
  });
  return moves;
}
const LevelSolution s_letter{"Thank You", "Draggables_0", Moves(), 1};

TEST(ThankYou, TheClothWaitsUntilEachThingStandsInItsOwnRoom) {
  LevelPlayer player("Thank You");
  player.Put("Cup", {3.9f, 2.2f});
  player.Put("Candle", {0, -2.5f});
  player.Put("Sock", {-3.9f, -2.5f});
  player.Put("Hat", {3.9f, -2.5f});
  player.Until(
      "the hall's threads stand out",
      [&] { return player.Thing("Hall's Threads").Get<SpriteRenderer>()->color.a > 0.9f; }, 6);
  player.Wait(3);
  EXPECT_FALSE(player.Thing("Hall").IsActive()) << "a hat in the night brings back no rain";
  EXPECT_TRUE(player.Thing("Sewing Room").IsActive());
  EXPECT_TRUE(player.Thing("Cloth").IsActive());
  player.Put("Hat", {3.9f, 2.2f});  // they change places
  const Vec2 stood = player.At("Cup");
  AwaitLetter(player);
  EXPECT_LT(Length(player.At("Cup") - stood), 0.1f);
  player.Put("Heart", kItsPlace);
  EXPECT_FALSE(player.Solution().empty());
}

TEST(ThankYou, WhatLiesInAnotherRoomSoonShowsItsOwn) {
  LevelPlayer player("Thank You");
  const auto standOut = [&](const char* threads) {
    return player.Thing(threads).Get<SpriteRenderer>()->color.a > 0.9f;
  };
  player.Put("Sock", {3.9f, 2.2f});
  player.Until("it misses the sewing room", [&] { return standOut("Sewing Room's Threads"); }, 7);
  EXPECT_FALSE(standOut("Hall's Threads")) << "nobody has touched the hat";
}

TEST(ThankYou, WhatLiesWrongShowsItsRoomOneAfterTheOther) {
  LevelPlayer player("Thank You");
  for (const Move& move :
       {Put("Hat", {-3.9f, -2.5f}), Put("Sock", {3.9f, -2.5f}), Put("Candle", {0, -2.5f}), Put("Cup", {3.9f, 2.2f})})
    move(player);
  std::set<std::string> seen;
  for (int i = 0; i < 60; ++i) {
    player.Wait(0.25f);
    int now = 0;
    for (const char* threads : {"Hall's Threads", "Sewing Room's Threads", "Night's Threads", "Living Room's Threads"})
      if (player.Thing(threads).Get<SpriteRenderer>()->color.a > 0.9f) seen.insert(threads), ++now;
    ASSERT_LE(now, 1);
  }
  EXPECT_EQ(seen, (std::set<std::string>{"Hall's Threads", "Sewing Room's Threads", "Night's Threads"}));
}

TEST(ThankYou, TheHeartStaysNowhereOnTheCloth) {
  LevelPlayer player("Thank You");
  const Vec2 lay = player.At("Heart");
  for (const Vec2 at : {kItsPlace, Vec2{-3.9f, -2.5f}}) {
    player.Try("Heart", at);
    player.Until("it beats", [&] { return player.Thing("Heart").Scale().x > 1.05f; }, 1);
    EXPECT_GT(Length(player.At("Heart") - lay), 3);
    player.Wait(3);
    EXPECT_LT(Length(player.At("Heart") - lay), 0.1f);
  }
}

TEST(ThankYou, PulledByHandTheClothTakesAllAlong) {
  LevelPlayer player("Thank You");
  const Vec2 stood = player.At("Egg");
  player.Click({-2, -1.5f});
  player.Until("the egg goes along", [&] { return Length(player.At("Egg") - stood) > 0.25f; }, 1);
  player.Until("all slides back", [&] { return Length(player.At("Cloth")) < 0.001f; }, 1);
  EXPECT_LT(Length(player.At("Egg") - stood), 0.01f);
  EXPECT_TRUE(player.Loose("Egg").Placed());
}

TEST(ThankYou, ThePawGivesBackWhatItIsGiven) {
  LevelPlayer player("Thank You");
  const Vec2 lay = player.At("Heart");
  player.Try("Heart", {1.9f, 4.7f});
  EXPECT_GT(Length(player.At("Heart") - lay), 5) << "it feels it first";
  player.Wait(2);
  EXPECT_LT(Length(player.At("Heart") - lay), 0.1f);
  player.Point({0, 0});
}

}  // namespace
