#include "engine/animation/Animator.h"
#include "game/answers/Answers.h"
#include "game/mechanics/switches/IndexedAnimation.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kRail = 2.2f;

const std::vector<Move> s_underSail = {Put("Curtain 1", {-5.1f, kRail}), Put("Curtain 2", {-1, kRail}),
                                       Put("Curtain 4", {5.1f, kRail}), Put("Curtain 3", {1, kRail})};

const Move s_castOff = [](LevelPlayer& player) {
  player.Until("the house pulls at its rope", [&] { return player.Loose("Mooring").Interactable(); }, 3);
  player.Try("Mooring", {0.5f, -1});
};

std::vector<Move> Leave() {
  std::vector<Move> moves = s_underSail;
  moves.push_back(s_castOff);
  return moves;
}
const LevelSolution s_left{"Sea View", "Draggables_0", Leave(), 1};

TEST(SeaView, UnderFullSailAHouseStaysWhereItIsTiedUp) {
  LevelPlayer player("Sea View");
  player.Try("Mooring", {0.5f, -1});
  EXPECT_FALSE(player.Loose("Mooring").wasInteractedWith) << "nothing pulls at it yet";
  player.Click(player.At("Mooring") + Vec2{-0.7f, -0.4f});
  EXPECT_TRUE(player.Thing("Mooring").Get<Answers>()->IsMoving()) << "but it isn't dead";
  for (const Move& move : s_underSail) move(player);
  player.Wait(8);
  EXPECT_EQ(player.Solution(), "");
  EXPECT_EQ(player.Thing("Ship").Get<Animator>()->CurrentState().name, "Ready");
  player.Click(player.At("Curtain 3"));
  EXPECT_TRUE(player.Thing("Curtain 3").GetInChildren<Answers>()->IsMoving()) << "it is a sail now, but gives";
  s_castOff(player);
  player.Until("the end", [&] { return !player.Solution().empty(); }, 2);
}

TEST(SeaView, CurtainsPushTheNextOneAlongWhichSwingsBack) {
  LevelPlayer player("Sea View");
  const float limit = player.Thing("Pushes 2").LocalPosition().x;
  player.Put("Curtain 2", {-5.05f, kRail});
  player.Point(player.At("Curtain 1"));
  player.Press();
  player.Point({-5.1f, kRail});
  player.Frames(5);
  EXPECT_NEAR(player.At("Curtain 2").x, -5.1f + limit - 0.8f, 0.05f) << "closer than it can hang by itself";
  player.Release();
  player.Wait(1);
  EXPECT_TRUE(player.Loose("Curtain 1").Placed()) << "what was pushed doesn't push back";
  EXPECT_NEAR(player.At("Curtain 2").x, -5.1f + limit, 0.05f);

  player.Put("Curtain 2", {-5.05f, kRail});
  player.Wait(1);
  EXPECT_FALSE(player.Loose("Curtain 1").Placed());
  EXPECT_NEAR(player.At("Curtain 1").x, -7.15f, 0.05f);
  EXPECT_NEAR(player.Thing("Pushes 2").LocalPosition().x, limit, 0.001f);
}

TEST(SeaView, ACurtainStaysShutHoweverFarTheHandGoesOn) {
  LevelPlayer player("Sea View");
  player.Put("Curtain 2", {-1, kRail});
  player.Put("Curtain 3", {-1, kRail});
  player.Wait(1);
  EXPECT_TRUE(player.Loose("Curtain 3").Placed()) << "where the rail lets it go no further";
}

TEST(SeaView, ACurtainTakenOffItsPlaceLeavesItsNeighboursTheirLimits) {
  LevelPlayer player("Sea View");
  auto limits = [&] {
    std::vector<float> all;
    for (const char* limit : {"Pushes 1", "Pushes 2", "Pushes 3", "Pushes 4"})
      all.push_back(Round(100 * player.Thing(limit).LocalPosition().x));
    return all;
  };
  const std::vector<float> before = limits();
  for (const float x : {-1.0f, -3.5f}) player.Put("Curtain 2", {x, kRail}), player.Wait(1);
  EXPECT_EQ(limits(), before);
}

TEST(SeaView, WhatStandsOnTheSillHidesTheCurtainsFromTheHand) {
  LevelPlayer player("Sea View");
  const float curtain = player.At("Curtain 1").x;
  player.Point(player.At("Cat"));
  player.Press();
  player.Point({0, 0});
  player.Release();
  EXPECT_EQ(player.At("Curtain 1").x, curtain);
}

TEST(SeaView, EachCurtainMovesTheHouseOnce) {
  LevelPlayer player("Sea View");
  const auto& tide = *player.Thing("Tide 1").Get<IndexedAnimation>();
  player.Put("Curtain 1", {-5.1f, kRail});
  EXPECT_TRUE(tide.CurrentIndex == 1 && tide.LockIndex);
  player.Put("Curtain 1", {-7, kRail});
  EXPECT_TRUE(tide.CurrentIndex == 1 && !tide.LockIndex);
}

}  // namespace
