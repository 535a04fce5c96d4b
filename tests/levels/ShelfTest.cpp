#include "engine/maths/Numbers.h"
#include "engine/render/DrawOrder.h"
#include "game/levels/shelf/LeapsUp.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kBoard = -1.1f;
constexpr Vec2 kPalm{-5.3f, 0.3f}, kSnowman{-1.95f, 0.1f}, kGoblet{1.35f, 0.2f}, kUp{0, 2.2f};

void SeeTheCatGetUp(LevelPlayer& player) { player.Wait(1.5f); }

const LevelSolution s_asTheWallHasIt{
    "Shelf",
    "Draggables_0",
    {Put("Clock", kSnowman), Put("Ball", kSnowman + kUp), Put("Book", kPalm), Put("Plant", kPalm + kUp),
     Put("Jug", kGoblet), Put("Bowl", kGoblet + kUp), SeeTheCatGetUp, Put("Cushion", {4.9f, -0.5f})}};

TEST(Shelf, WhatStandsOnAnotherComesAlong) {
  LevelPlayer player("Shelf");
  player.Put("Ball", kSnowman + kUp);
  player.Wait(1);
  EXPECT_LT(player.At("Ball").y, kBoard + 1) << "nothing holds it up there";
  player.Put("Clock", kSnowman);
  player.Put("Ball", kSnowman + kUp);
  player.Wait(0.5f);
  EXPECT_TRUE(player.Loose("Ball").Placed());

  player.Put("Clock", kPalm);
  EXPECT_NEAR(player.At("Ball").x, player.At("Clock").x, 0.1f);
  player.Drag("Clock", {0, -3.3f});
  player.Wait(1.5f);
  EXPECT_GT(player.At("Clock").y, kBoard) << "there is no room for both below";
  EXPECT_NEAR(player.At("Ball").x, player.At("Clock").x, 0.1f);
}

TEST(Shelf, NothingIsTakenAlongInPassingOrLost) {
  LevelPlayer player("Shelf");
  player.Put("Plant", kPalm);
  player.Put("Ball", kSnowman);
  player.Put("Jug", kPalm);
  player.Put("Book", kGoblet);
  player.Wait(1);
  EXPECT_NEAR(player.At("Ball").x, kSnowman.x, 0.5f) << "the book was only carried past it";
  player.Put("Bowl", kGoblet + kUp);
  player.Put("Book", kPalm);
  player.Wait(3);
  for (const char* thing : {"Book", "Clock", "Jug", "Plant", "Ball", "Bowl"}) {
    EXPECT_LT(std::abs(player.At(thing).x), 8.5f) << thing;
    EXPECT_GT(player.At(thing).y, -4.3f) << thing;
  }
}

TEST(Shelf, TheCatKnocksDownWhatIsOnTheWrongPartner) {
  LevelPlayer player("Shelf");
  player.Put("Clock", kSnowman);
  player.Put("Ball", kSnowman + kUp);
  player.Put("Jug", kPalm);
  player.Put("Plant", kPalm + kUp);
  player.Put("Book", kGoblet);
  player.Put("Bowl", kGoblet + kUp);
  player.Until("the cat has knocked", [&] { return player.At("Plant").y < kBoard; }, 5);
  player.Wait(1);
  for (const char* thing : {"Jug", "Plant", "Book", "Bowl"}) EXPECT_LT(player.At(thing).y, kBoard) << thing;
  for (const char* thing : {"Clock", "Ball"}) EXPECT_TRUE(player.Loose(thing).Placed()) << thing;
  EXPECT_EQ(player.Solution(), "");
}

TEST(Shelf, WhatStandsTooLowLeapsToWhereItWouldLikeToBe) {
  LevelPlayer player("Shelf");
  const auto risen = [&] {
    Surroundings seen;
    player.Thing("Plant").Get<LeapsUp>()->Surround(DrawOrder::Get(), seen);
    return seen.place.at.y;
  };
  player.Put("Plant", kPalm);
  player.Until("it leaps", [&] { return risen() > 2; }, 4);
  player.Put("Book", kPalm);
  player.Put("Plant", kPalm + kUp);
  player.Wait(1);
  for (int i = 0; i < 300; ++i) {
    player.Frames(1);
    ASSERT_LT(risen(), 0.01f) << "up there it is content";
  }
}

}  // namespace
