#include "game/mechanics/peeling/PluckObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Pluck(const char* leaf) { return Put(leaf, {7, -1}); }

const LevelSolution s_dryLeaves{"Geranium",
                                "Pluckables_0",
                                {Pluck("Dry 1"), Pluck("Dry 2"), Pluck("Dry 3"), Pluck("Dry 4"), Pluck("Dry 5"),
                                 Pluck("Snail"), Put("Earth", {0, -2})}};

TEST(Geranium, TheButterflyFliesBackAlone) {
  LevelPlayer player("Geranium");
  const Vec2 home = player.At("Butterfly");
  Pluck("Dry 1")(player);
  player.Wait(3);
  EXPECT_FALSE(player.Thing("Dry 1").IsActive()) << "it has sailed away";
  player.Try("Butterfly", {7, -1});
  player.Wait(2);
  EXPECT_EQ(player.At("Butterfly"), home);
  EXPECT_FALSE(player.Thing("Dry 1").IsActive());
  EXPECT_EQ(player.Solution(), "");
}

TEST(Geranium, AFlowerGrowsBackAndSomebodyThinksOfWhatIsDry) {
  LevelPlayer player("Geranium");
  player.Try("Bloom 1", {7, -1});
  const SceneObject& bubble = *player.Thing("Prefers the Dry Ones").Child("Bubble");
  player.Until("it thinks", [&] { return bubble.LocalScale().x > 0.5f; });
  EXPECT_TRUE(player.Thing("Bloom 1").IsActive());
}

TEST(Geranium, SomebodyThinksOfTheLastDryLeafWhicheverThatIs) {
  LevelPlayer player("Geranium");
  const auto thinks = [&] { return player.Thing("Prefers the Dry Ones").Child("Bubble")->LocalScale().x > 0.5f; };
  for (const char* leaf : {"Dry 1", "Dry 3", "Dry 4", "Dry 5"}) Pluck(leaf)(player);
  player.Until("it thinks", thinks);
  Pluck("Dry 2")(player);
  player.Put("Earth", {0, -2});
  for (int seconds = 0; seconds < 9; ++seconds, player.Wait(1)) ASSERT_FALSE(thinks()) << "none is left";
}

TEST(Geranium, TheSnailStaysAndTheCatLooksInOnTheOtherSide) {
  for (float x : {-5.f, 5.f}) {
    LevelPlayer player("Geranium");
    player.Put("Snail", {x, -2});
    player.Wait(3);
    EXPECT_TRUE(player.Thing("Snail").IsActive());
    EXPECT_NEAR(player.Thing("Outside").Child("Cat")->Position().x, x < 0 ? 3.3f : -3.3f, 0.01f);
  }
}

TEST(Geranium, WhatIsLeftThinksOfWhereItBelongsOneAfterTheOther) {
  LevelPlayer player("Geranium");
  auto thinks = [&](const char* thought) { return player.Thing(thought).Child("Bubble")->LocalScale().x > 0.5f; };
  for (const char* leaf : {"Dry 1", "Dry 2", "Dry 3", "Dry 4", "Dry 5"}) Pluck(leaf)(player);
  player.Until("the earth misses its pot, untouched", [&] { return thinks("Misses Its Pot"); });
  EXPECT_FALSE(thinks("Wants Down"));
  player.Put("Earth", {0, -2});
  player.Until("the snail wants down", [&] { return thinks("Wants Down"); });
  EXPECT_FALSE(thinks("Misses Its Pot"));
}

}  // namespace
