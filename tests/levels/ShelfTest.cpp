#include "engine/physics/Collider.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kOnTheBoard = 0.6f;
const char* const kHeaviestFirst[] = {"Clock", "Jug", "Bowl", "Plant"};

Vec2 Left(int place) { return {-6.9f + 2 * place, kOnTheBoard}; }
Vec2 Right(int place) { return {0.9f + 2 * place, kOnTheBoard}; }

void SeeTheCatLeap(LevelPlayer& player) {
  player.Until("she sits on its end", [&] { return player.Thing("Board").Child("Cat")->IsActive(); }, 5);
  player.Wait(1.5f);
}

const LevelSolution s_opposite{"Shelf",
                               "Draggables_0",
                               {Put("Clock", Left(0)), Put("Bowl", Left(2)), Put("Plant", Right(1)),
                                Put("Jug", Right(3)), SeeTheCatLeap, Put("Plant", Left(3)), Put("Jug", Left(1))},
                               0,
                               2};

TEST(Shelf, TheBoardTipsToTheHeavierSide) {
  LevelPlayer player("Shelf");
  const auto angle = [&] { return std::remainder(player.Thing("Board").Rotation(), 360.0f); };
  player.Put("Clock", Left(0));
  player.Wait(1.5f);
  EXPECT_GT(angle(), 2);
  player.Put("Bowl", Right(3));
  player.Wait(1.5f);
  EXPECT_GT(angle(), 2) << "a bowl is no match for a clock";
  player.Put("Jug", Right(3));
  player.Wait(1.5f);
  EXPECT_NEAR(angle(), 0, 0.3f);
  player.Put("Plant", Right(0));
  player.Wait(1.5f);
  EXPECT_LT(angle(), -0.3f);
}

TEST(Shelf, WhatIsLetGoBesideAnotherThingFindsRoomBesideIt) {
  LevelPlayer player("Shelf");
  player.Put("Bowl", Left(2));
  player.Try("Jug", Left(2) + Vec2{0.8f, 0});
  player.Wait(1.5f);
  EXPECT_EQ(player.Loose("Jug").ActiveTarget(), player.Thing("Left 4").Get<Collider>());
  EXPECT_EQ(player.Loose("Bowl").ActiveTarget(), player.Thing("Left 3").Get<Collider>());
}

TEST(Shelf, LevelWithTwoOnEitherSideItStillLacksTheCat) {
  LevelPlayer player("Shelf");
  player.Put("Clock", Left(0));
  player.Put("Bowl", Left(3));
  player.Put("Plant", Right(0));
  player.Put("Jug", Right(3));
  SeeTheCatLeap(player);
  EXPECT_EQ(player.Solution(), "");
  for (const char* thing : {"Plant", "Jug"}) EXPECT_LT(player.At(thing).y, -3) << thing << " has slid off";
  player.Try("Plant", Right(0));
  player.Wait(2);
  EXPECT_LT(player.At("Plant").y, -3) << "and does so again";
}

TEST(Shelf, TheHeavyOnesOutweighTheCatOnlyFromTheFarEnd) {
  LevelPlayer player("Shelf");
  for (int i = 0; i < 4; ++i) player.Put(kHeaviestFirst[i], Left(3 - i));
  SeeTheCatLeap(player);
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "");
  EXPECT_LT(std::remainder(player.Thing("Board").Rotation(), 360.0f), -3);
  player.Put("Clock", Left(0));
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "") << "one of them is not enough";
  player.Put("Jug", Left(1));
  player.Until("it is level", [&] { return player.Solution() == "Draggables_0"; }, 5);
}

TEST(Shelf, WhoHasAllOnTheLeftAlreadySeesHerLeapFirst) {
  LevelPlayer player("Shelf");
  for (int i = 0; i < 4; ++i) player.Put(kHeaviestFirst[i], Left(i));
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "");
  SeeTheCatLeap(player);
  player.Until("it is level", [&] { return player.Solution() == "Draggables_0"; }, 5);
}

}  // namespace
