#include "engine/physics/Collider.h"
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

TEST(Geranium, WhatIsGreenSlipsFromTheHandAndSpringsBack) {
  LevelPlayer player("Geranium");
  for (const char* green : {"Bloom 1", "Leaf 5"}) {
    const Vec2 home = player.At(green), middle = player.Thing(green).Get<Collider>()->WorldBounds().centre.xy();
    player.Point(middle);
    player.Press();
    player.Point(middle + Vec2{2.5f, 0});
    player.Frames(10);
    EXPECT_FALSE(player.Thing(green).Get<PluckObject>()->isBeingHeld);
    player.Release();
    EXPECT_EQ(player.At(green), home);
    EXPECT_FALSE(player.Thing(green).Get<PluckObject>()->plucked);
  }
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
