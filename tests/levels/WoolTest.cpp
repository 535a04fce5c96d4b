#include "engine/physics/Rigidbody.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kCat{-5, -2.9f};

const LevelSolution s_solution{
    "Wool",
    "Draggables_0",
    {Put("Plum Wool", {2, 0.5f}), Put("Honey Wool", {4, 0.5f}), Put("Lagoon Wool", {3, 0.8f}),
     Put("Tomato Wool", {3, 1}), Put("Mouse", kCat), Put("Denim Wool", {3, 1.2f})}};

struct Wool : testing::Test, LevelPlayer {
  Wool() : LevelPlayer("Wool") {}
};

TEST_F(Wool, TheCatTradesItsBallForTheMouse) {
  Vec2 held = At("Denim Wool");
  Put("Denim Wool", {3, 1});
  EXPECT_LT(Length(At("Denim Wool") - held), 0.05f) << "it holds on";
  Put("Mouse", {-2, 0});
  EXPECT_FALSE(Loose("Mouse").Placed());
  Put("Mouse", kCat);
  EXPECT_TRUE(Thing("Content Cat").IsActive());
  Put("Denim Wool", {3, 1});
  Wait(1);
  EXPECT_TRUE(Loose("Denim Wool").Placed());
}

TEST_F(Wool, BallsTumbleInOverTheRimAndNotThroughTheSide) {
  for (float x : {0.2f, 5.8f}) {
    Put("Plum Wool", {x, 0.3f});
    Wait(2);
    EXPECT_TRUE(Loose("Plum Wool").Placed()) << x;
    EXPECT_LT(std::abs(At("Plum Wool").x - 3), 2);
  }
  Put("Plum Wool", {-1.5f, -2});
  Loose("Plum Wool").rigidbody->SetVelocity({6, 0});
  Wait(2);
  EXPECT_FALSE(Loose("Plum Wool").Placed());
  EXPECT_LT(At("Plum Wool").x, 0.3f);
}

}  // namespace
