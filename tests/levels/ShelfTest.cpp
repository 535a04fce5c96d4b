#include "engine/maths/Numbers.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// It sails past things that the hand would take.
void AwayWithTheLeaf(LevelPlayer& player) {
  player.Put("Dry Leaf", {0, -2});
  player.Wait(3.5f);
}

const LevelSolution s_solution{"Shelf",
                               "Draggables_0",
                               {AwayWithTheLeaf, Put("Clock", {-1.2f, 3}), Put("Plant", {-4.6f, 2.2f}),
                                Put("Book", {-7, 2.2f}), Put("Spoon", {2.2f, 3.2f}), Put("Ball", {-6.3f, -2})}};

TEST(Shelf, ThingsFindTheirWayDown) {
  LevelPlayer player("Shelf");
  const float lower = player.At("Clock").y, upper = lower + 5;
  player.Drag("Clock", {0.5f, -0.9f});
  player.Frames(6);
  EXPECT_GT(player.At("Clock").y, lower + 0.5f) << "it falls";
  player.Drag("Clock", {0.5f, -0.9f});  // caught in the air
  player.Wait(2);
  EXPECT_NEAR(player.At("Clock").y, lower, 0.05f);
  EXPECT_LT(std::abs(ShorterTurn(player.Thing("Clock").Rotation(), 0)), 1);

  player.Thing("Clock").SetPosition({4, 4});
  player.Loose("Clock").ResetRigidbody();  // it may have been held still
  player.Loose("Clock").rigidbody->SetVelocity({0, 90});
  player.Frames(1);
  EXPECT_GT(player.At("Clock").y, 5);
  player.Wait(4);
  EXPECT_LT(std::abs(player.At("Clock").x), 9) << "flung away, it comes back";
  EXPECT_NEAR(player.At("Clock").y, upper, 0.1f);

  player.Put("Ball", {4, 3});
  player.Wait(1);
  player.Put("Ball", {2, -4.9f});
  player.Wait(1);
  EXPECT_NEAR(player.At("Ball").y, -3.55f, 0.1f) << "nothing hangs below the shelves";
}

TEST(Shelf, TheLeafLiesInThePlantsPlace) {
  LevelPlayer player("Shelf");
  player.Put("Clock", {-1.4f, 2.5f});
  player.Put("Book", {-7, 2.2f});
  player.Put("Spoon", {2.2f, 3.2f});
  player.Put("Ball", {-6.4f, -2});
  player.Put("Plant", {-4.6f, 2.2f});
  player.Wait(1);
  EXPECT_FALSE(player.Loose("Plant").Placed());
  EXPECT_GT(std::abs(ShorterTurn(player.Thing("Plant").Rotation(), 0)), 5) << "it stands askew on the leaf";
  EXPECT_EQ(player.Solution(), "");

  player.Point({-4.9f, 1.27f});  // its tip lies before the pot
  player.Press();
  player.Point({0, 3});
  player.Release();
  player.Wait(1.5f);
  EXPECT_GT(player.At("Dry Leaf").y, -2) << "it sails slowly enough to be seen";
  player.Wait(4);
  EXPECT_FALSE(player.Thing("Dry Leaf").IsActive()) << "it has sailed away";
  EXPECT_TRUE(player.Loose("Plant").Placed()) << "it needn't be taken again";
  EXPECT_NEAR(ShorterTurn(player.Thing("Plant").Rotation(), 0), 0, 0.1f);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Shelf, WhatIsTakenLastLiesInFrontHoweverOften) {
  LevelPlayer player("Shelf");
  const SpriteRenderer &ball = *player.Loose("Ball").renderer, &clock = *player.Loose("Clock").renderer,
                       &leaf = *player.Loose("Dry Leaf").renderer;
  player.Drag("Ball", {0, -2});
  for (int i = 0; i < 200; ++i) {
    player.Click(player.At("Clock"));
    ASSERT_GT(clock.sortingOrder, ball.sortingOrder) << i;
    ASSERT_GT(ball.sortingOrder, leaf.sortingOrder) << i;
  }
}

}  // namespace
