#include "engine/animation/Animator.h"
#include "game/behaviours/looks/Lamp.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Hang(const char* string, int place) {  // 0 is beside the socket
  return Put(string, {-5.58f + 3.46f * static_cast<float>(place), -1.9f + 1.44f * static_cast<float>(place)});
}
Move Wear(const char* string) { return Put(string, {5.55f, -2}); }

const LevelSolution s_exchanged{"Fairy Lights",
                                "Draggables_0",
                                {Hang("Moon String", 0), Hang("Sun String", 1), Hang("Heart String", 2),
                                 Hang("Drop String", 3), Hang("Fish String", 2)},  // and the cat gets the hearts
                                false,
                                2.5f};

std::string Lit(LevelPlayer& player) {
  player.Wait(1.2f);
  std::string lit;
  for (const char* string : {"Heart String", "Sun String", "Moon String", "Drop String", "Fish String", "Star"})
    if (player.Thing(string).Get<Lamp>()->reach > 1) lit += string[0];
  return lit;
}

TEST(FairyLights, ShineAsFarAsTheyAreJoined) {
  LevelPlayer player("Fairy Lights");
  Hang("Sun String", 1)(player);
  EXPECT_EQ(Lit(player), "") << "nothing leads there";
  Hang("Moon String", 0)(player);
  EXPECT_EQ(Lit(player), "SM");
  Hang("Heart String", 2)(player);
  EXPECT_EQ(Lit(player), "") << "one bulb is loose";
  Put("Heart String", {0, -3.5f})(player);
  EXPECT_EQ(Lit(player), "SM");
  Put("Moon String", {-4, -3.5f})(player);
  EXPECT_EQ(Lit(player), "");
}

TEST(FairyLights, WhatIsLetGoAboveAStringTakesItsPlace) {
  LevelPlayer player("Fairy Lights");
  Hang("Heart String", 0)(player);
  player.Try("Moon String", {-5.58f, -0.3f});
  EXPECT_EQ(Lit(player), "M");
}

TEST(FairyLights, SomebodyKnowsWhyTheyStayDark) {
  LevelPlayer player("Fairy Lights");
  const auto thinks = [&](const char* thought) {
    return player.Thing(thought).Get<Animator>()->CurrentState().name == "Beckon";
  };
  Hang("Sun String", 1)(player);
  player.Until("the socket sparks", [&] { return thinks("Spark"); }, 3);
  player.Until("the socket thinks of current", [&] { return thinks("Thought of Current"); });
  Hang("Moon String", 0)(player);
  player.Wait(5);
  EXPECT_FALSE(thinks("Thought of Current")) << "they have some";
  Hang("Heart String", 2)(player);
  Hang("Drop String", 3)(player);  // all have a place, and the cat a good one
  player.Until("the cat thinks of the loose bulb", [&] { return thinks("Thought of the Loose Bulb"); }, 6);
}

TEST(FairyLights, AreAllWantedEvenTheLooseOne) {
  LevelPlayer player("Fairy Lights");
  Hang("Fish String", 3)(player);
  Hang("Drop String", 2)(player);
  Hang("Moon String", 1)(player);
  Hang("Sun String", 0)(player);
  EXPECT_EQ(Lit(player), "SMDFS") << "up to the star";
  EXPECT_EQ(player.Solution(), "");
  Animator& cat = *player.Thing("Cat").Get<Animator>();
  player.Until("the cat asks for it", [&] { return cat.CurrentState().name == "Beckon"; }, 3);
  Wear("Heart String")(player);
  player.Until("it is solved", [&] { return player.Solution() == "Draggables_0"; }, 3);
}

}  // namespace
