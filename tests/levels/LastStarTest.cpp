#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/falling/BreakableObject.h"
#include "game/objects/Draggables.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// As soon as its point lies on the roof.
void Mend(LevelPlayer& player) {
  player.Until("it has fallen off",
               [&] { return player.Loose("Right Point").TakesInput() && player.At("Right Point").y < -2; });
  player.Wait(0.5f);
  player.Put("Right Point", {1.58f, 1.58f});
}
void Bursts(LevelPlayer& player) {
  player.Until("it bursts", [&] { return player.Thing("Star").Get<BreakableObject>()->IsBroken(); });
  player.Wait(1);
}
Move Give(std::string star, std::string cat) {
  return [=](LevelPlayer& player) { player.Put(star, player.At("Above " + cat)); };
}
void LayOnItsBreast(LevelPlayer& player) { player.Drag("Little Star 1", player.At("White Cat 1")); }

void MakeFast(LevelPlayer& player) {
  player.Until("the other shore is there", [&] { return player.Thing("Mooring Loop").IsActive(); }, 15);
  player.Wait(0.5f);
  player.Put("Mooring Loop", {2.3f, -1.5f});
}

const LevelSolution s_oneForEach{
    "Last Star",
    "Little-Stars_0",
    {Mend, Bursts, LayOnItsBreast, Give("Little Star 2", "White Cat 2"), Give("Little Star 3", "White Cat 3"),
     Give("Little Star 4", "White Cat 4"), Give("Little Star 5", "White Cat 5"), Give("Little Star 6", "Cat"),
     Give("Little Star 7", "White Cat 6"), Give("Little Star 8", "White Cat 7"), Give("Little Star 9", "White Cat 8"),
     MakeFast},
    1};

struct LastStar : testing::Test, LevelPlayer {
  LastStar() : LevelPlayer("Last Star") {}
};

TEST_F(LastStar, BurstsAsSoonAsItIsWhole) {
  EXPECT_FALSE(Thing("Little Star 1").IsActive());
  Drag("Right Point", {3.2f, 2.6f});  // nearly
  Until("it holds all the same", [&] { return Loose("Right Point").Placed(); }, 1);
  Bursts(*this);
  EXPECT_TRUE(Thing("Little Star 1").IsActive());
  EXPECT_FALSE(Thing("Right Point").IsActive());
}

TEST_F(LastStar, IsOverAlsoWhenAStarSinksOntoTheLastCat) {
  for (std::size_t i = 0; i + 2 < s_oneForEach.moves.size(); ++i) s_oneForEach.moves[i](*this);
  Drag("Little Star 9", At("Above White Cat 8") + Vec2{-1.2f, 2.7f});
  Until("each has one", [&] { return Thing("Little Stars").Get<Draggables>()->IsSolved; }, 4);
}

TEST_F(LastStar, ItsRopeRunsOutWithTheLoopThatTheHandCarriesAshore) {
  for (std::size_t i = 0; i + 1 < s_oneForEach.moves.size(); ++i) s_oneForEach.moves[i](*this);
  Until("the other shore is there", [&] { return Thing("Mooring Loop").IsActive(); }, 15);
  Point(At("Mooring Loop"));
  Press();
  Point({1, 0});
  const std::vector<Vec3>& rope = Thing("Rope").Get<LineRenderer>()->points;
  EXPECT_LT(Length(rope.front().xy() - At("Mooring Loop")), 1);
  EXPECT_LT(Length(rope.back().xy() - At("Rope")), 0.1f) << "on the house";
}

TEST_F(LastStar, GivesAStarToWhomItIsLaidOn) {
  for (std::size_t i = 0; i < 2; ++i) s_oneForEach.moves[i](*this);
  int star = 0;
  for (auto [cat, breast] : {std::pair<std::string, Vec2>{"White Cat 1", {-7.4f, -2.5f}},
                             {"White Cat 2", {-5.6f, -2.5f}},
                             {"White Cat 3", {-4, -2.5f}},
                             {"White Cat 4", {-1.4f, -2.5f}},
                             {"White Cat 5", {-1.5f, -1.3f}},
                             {"Cat", {1, -2.5f}},
                             {"White Cat 6", {4.5f, -2}},
                             {"White Cat 7", {6, -2.5f}},
                             {"White Cat 8", {7.6f, -2.5f}}}) {
    const std::string name = "Little Star " + std::to_string(++star);
    Drag(name, breast);
    Wait(0.6f);
    EXPECT_LT(Length(At(name) - At("Above " + cat)), 0.2f) << cat;
  }
}

TEST_F(LastStar, CanBeTuggedAtWhileItHangs) {
  Mend(*this);
  Wait(0.3f);
  const Vec2 hangs = At("Star"), point = At("Right Point") - hangs;
  Point(hangs);
  Press();
  Point(hangs + Vec2{0.5f, 0});
  EXPECT_GT(At("Star").x, hangs.x + 0.3f);
  EXPECT_LT(Length(At("Right Point") - At("Star") - point), 0.3f) << "all of it, a little larger in the hand";
  Point(hangs + Vec2{4, -2});
  EXPECT_FALSE(Loose("Star").isBeingHeld);
}

TEST_F(LastStar, StaysOnThePawAlsoWithoutItsPoint) {
  const Vec2 hangs = At("Star");
  for (const Vec2 pulledTo : {hangs, hangs + Vec2{0.4f, -0.3f}, hangs + Vec2{4, -2}}) {
    Drag("Star", pulledTo);
    Wait(1);
    EXPECT_LT(Length(At("Star") - hangs), 0.01f);
    EXPECT_TRUE(Loose("Star").Placed());
  }
}

TEST_F(LastStar, BurstsAlsoWhenTheHandHoldsItFast) {
  Mend(*this);
  Point(At("Star"));
  Press();
  Until("it is swiped", [&] { return Thing("Star").Get<BreakableObject>()->IsBreakable; });
  Bursts(*this);
  Release();
  EXPECT_TRUE(Thing("Little Star 1").IsActive());
}

}  // namespace
