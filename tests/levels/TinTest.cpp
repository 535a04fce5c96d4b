#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kTin{-4.9f, 0}, kPlate{6.7f, 1.7f}, kAside{1.3f, -0.5f};

const LevelSolution s_solution{
    "Tin",
    "Draggables_0",
    {Put("Lid", kAside), Put("Biscuit", kPlate), Put("Jam Ring", kPlate), Put("Whirl", kPlate), Put("Lid", kTin)},
    true};

struct Tin : testing::Test, LevelPlayer {
  Tin() : LevelPlayer("Tin") {}
};

TEST_F(Tin, NothingIsTakenFromUnderTheLid) {
  EXPECT_FALSE(Loose("Biscuit").Selectable()) << "keys don't find it";
  Point(At("Biscuit"));
  Press();
  EXPECT_EQ(GameCursor::Input()->interactedObj, &Thing("Lid"));
  Release();
}

TEST_F(Tin, OnlyBiscuitsAreEaten) {
  Put("Lid", kAside);
  for (const char* thing : {"Button", "Tape", "Cushion"}) {
    const Vec2 lay = At(thing);
    Put(thing, kPlate);
    Until("the cat thinks of a biscuit",
          [&] { return Thing("Wants a Biscuit").AtPath("Bubble")->LocalScale().x > 0.9f; });
    Wait(2);
    EXPECT_LT(Length(At(thing) - lay), 0.2f) << thing;
    EXPECT_TRUE(Loose(thing).Placed()) << thing;
  }
  Put("Whirl", kPlate);
  Wait(2);
  EXPECT_TRUE(Loose("Whirl").Placed());
  EXPECT_FALSE(Loose("Whirl").Selectable()) << "it is gone";
}

TEST_F(Tin, TakesAlongWhatLiesInItOnceItIsShut) {
  const float side = At("Button").x - At("Open Tin").x;
  Put("Lid", kAside);
  for (const char* biscuit : {"Biscuit", "Jam Ring", "Whirl"}) Put(biscuit, kPlate);
  Put("Lid", kTin);
  EXPECT_EQ(Solution(), "Draggables_0");
  Until("it slides into the middle", [&] { return std::abs(At("Open Tin").x) < 0.01f; }, 3);
  Wait(1);
  EXPECT_NEAR(At("Button").x, At("Open Tin").x + side, 0.5f);
}

TEST_F(Tin, IsNotShutOverBiscuits) {
  Put("Lid", kAside);
  Put("Biscuit", kPlate);
  Put("Whirl", kPlate);
  Put("Lid", kTin);
  Until("a paw pushes it off", [&] { return At("Lid").x > 1; }, 4);
  EXPECT_EQ(Solution(), "");
}

TEST_F(Tin, ThePlateWaitsForBiscuitsThatLieElsewhere) {
  Put("Lid", kAside);
  Put("Biscuit", {-1, -4});
  Put("Jam Ring", {1, -4});
  Put("Whirl", {3, -4});
  Put("Lid", kTin);
  Until("the paw feels for them", [&] { return Thing("Tasting Paw").IsActive(); }, 8);
  for (const char* biscuit : {"Biscuit", "Jam Ring", "Whirl"}) Put(biscuit, kPlate);
  EXPECT_EQ(Solution(), "Draggables_0");
}

}  // namespace
