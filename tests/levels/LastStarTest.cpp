#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/falling/BreakableObject.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kRight{1.58f, 1.58f}, kLeft{-1.58f, 1.58f};

// As soon as it lies on the roof.
Move Mend(std::string point, Vec2 place) {
  return [=](LevelPlayer& player) {
    player.Until("it has fallen off", [&] { return player.Loose(point).TakesInput() && player.At(point).y < -2; });
    player.Wait(0.5f);
    player.Put(point, place);
  };
}
void Bursts(LevelPlayer& player) {
  player.Until("it bursts", [&] { return player.Thing("Star").Get<BreakableObject>()->IsBroken(); });
  player.Wait(1);
}
Move Give(std::string star, std::string cat) {
  return [=](LevelPlayer& player) { player.Put(star, player.At("Above " + cat)); };
}
void LayOnItsBreast(LevelPlayer& player) { player.Drag("Little Star 1", player.At("White Cat 1")); }

const LevelSolution s_oneForEach{
    "Last Star",
    "Little-Stars_0",
    {Mend("Right Point", kRight), Mend("Right Point", kRight), Mend("Right Point", kRight), Mend("Left Point", kLeft),
     Bursts, LayOnItsBreast, Give("Little Star 2", "White Cat 2"), Give("Little Star 3", "White Cat 3"),
     Give("Little Star 4", "White Cat 4"), Give("Little Star 5", "White Cat 5"), Give("Little Star 6", "Cat"),
     Give("Little Star 7", "White Cat 6"), Give("Little Star 8", "White Cat 7"), Give("Little Star 9", "White Cat 8")}};

struct LastStar : testing::Test, LevelPlayer {
  LastStar() : LevelPlayer("Last Star") {}
};

TEST_F(LastStar, IsSwipedApartFurtherEachTimeThatItIsWhole) {
  EXPECT_TRUE(Loose("Left Point").Placed());
  Mend("Right Point", kRight)(*this);
  Until("a point is off", [&] { return !Loose("Right Point").Placed(); });
  Wait(1);
  EXPECT_TRUE(Loose("Left Point").Placed());
  Mend("Right Point", kRight)(*this);
  Until("both are off", [&] { return !Loose("Right Point").Placed() && !Loose("Left Point").Placed(); });
  EXPECT_TRUE(Loose("Star").Placed());
  Mend("Right Point", kRight)(*this);
  EXPECT_FALSE(Thing("Little Star 1").IsActive());
  Mend("Left Point", kLeft)(*this);
  Bursts(*this);
  EXPECT_TRUE(Thing("Little Star 1").IsActive());
  EXPECT_FALSE(Thing("Left Point").IsActive());
}

TEST_F(LastStar, CanBeTuggedAtWhileItHangs) {
  const Vec2 hangs = At("Star"), point = At("Left Point") - hangs;
  Point(hangs);
  Press();
  Point(hangs + Vec2{0.5f, 0});
  EXPECT_GT(At("Star").x, hangs.x + 0.3f);
  EXPECT_LT(Length(At("Left Point") - At("Star") - point), 0.2f) << "all of it, a little larger in the hand";
  Point(hangs + Vec2{4, -2});
  EXPECT_FALSE(Loose("Star").isBeingHeld);
  Release();
  Wait(1);
  EXPECT_LT(Length(At("Star") - hangs), 0.01f);
  EXPECT_TRUE(Loose("Star").Placed());
}

TEST_F(LastStar, BurstsAlsoWhenTheHandHoldsItFast) {
  Mend("Right Point", kRight)(*this);
  Mend("Right Point", kRight)(*this);
  Mend("Right Point", kRight)(*this);
  Mend("Left Point", kLeft)(*this);
  Point(At("Star"));
  Press();
  Until("it is swiped", [&] { return Thing("Star").Get<BreakableObject>()->IsBreakable; });
  Bursts(*this);
  Release();
  EXPECT_TRUE(Thing("Little Star 1").IsActive());
}

}  // namespace
