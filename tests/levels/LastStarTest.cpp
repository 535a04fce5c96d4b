#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/falling/BreakableObject.h"
#include "game/objects/Draggables.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// As soon as the point lies on the roof.
void PutBack(LevelPlayer& player, const char* point, float x) {
  player.Until("it has fallen off", [&] { return player.Loose(point).TakesInput() && player.At(point).y < -2; });
  player.Wait(0.5f);
  player.Put(point, {x, 1.58f});
}
void Mend(LevelPlayer& player) { PutBack(player, "Right Point", 1.58f); }
void MendAgain(LevelPlayer& player) { PutBack(player, "Left Point", -1.58f); }
void Bursts(LevelPlayer& player) {
  player.Until("it bursts", [&] { return player.Thing("Star").Get<BreakableObject>()->IsBroken(); });
  player.Wait(1);
}
Move Hang(std::string star, Vec2 at) {
  return [=](LevelPlayer& player) { player.Put(star, at); };
}

void MakeFast(LevelPlayer& player) {
  player.Until("the other shore is there", [&] { return player.Thing("Mooring Loop").IsActive(); }, 15);
  player.Wait(0.5f);
  player.Put("Mooring Loop", {2.3f, -1.5f});
}

const LevelSolution s_forAll{"Last Star",
                             "Little-Stars_0",
                             {Mend, MendAgain, Bursts, Hang("Little Star 1", {-5.2f, 3.4f}),
                              Hang("Little Star 2", {0, 3.4f}), Hang("Little Star 3", {5.4f, 3.4f}), MakeFast},
                             1,
                             0.05f};

struct LastStar : testing::Test, LevelPlayer {
  LastStar() : LevelPlayer("Last Star") {}
};

TEST_F(LastStar, LosesItsOtherPointOnceItIsWholeAndThenBursts) {
  Drag("Right Point", {3.2f, 2.6f});  // nearly
  Until("it holds all the same", [&] { return Loose("Right Point").Placed(); }, 1);
  Until("the other one is off", [&] { return !Loose("Left Point").Placed(); }, 2);
  Wait(1);
  EXPECT_TRUE(Loose("Star").Placed() && Loose("Right Point").Placed());
  EXPECT_FALSE(Thing("Little Star 1").IsActive());
  MendAgain(*this);
  Bursts(*this);
  EXPECT_TRUE(Thing("Little Star 1").IsActive());
  EXPECT_FALSE(Thing("Right Point").IsActive());
}

TEST_F(LastStar, ItsPointFallsOntoTheRoofFromAboveIt) {
  Until("it has fallen off", [&] { return Loose("Right Point").TakesInput() && At("Right Point").y < -2; });
  Drag("Right Point", {0, 4.1f});
  Until("it falls", [&] { return At("Right Point").y < -2; }, 2);
}

TEST_F(LastStar, ShinesForOneOnAHeadAndForAllInTheSky) {
  Mend(*this);
  MendAgain(*this);
  Bursts(*this);
  const auto looks = [&](const char* cat) { return Thing(cat).Get<SpriteRenderer>()->sprite; };
  const auto sitsInLight = [&](const char* cat) { return looks(cat) != looks("White Cat 8"); };
  const auto lying = looks("White Cat 4"), standing = looks("White Cat 6");
  Drag("Little Star 1", {-5.9f, 0.2f});
  Wait(0.5f);
  EXPECT_TRUE(sitsInLight("White Cat 2"));
  EXPECT_FALSE(sitsInLight("White Cat 1") || sitsInLight("White Cat 3"));
  Drag("Little Star 1", {-5.2f, 3.4f});
  Wait(0.5f);
  for (const char* cat : {"White Cat 1", "White Cat 2", "White Cat 3"}) EXPECT_TRUE(sitsInLight(cat));
  Drag("Little Star 2", {0, 0.8f});
  Drag("Little Star 3", {5.4f, 3.4f});
  Wait(1);
  EXPECT_FALSE(Thing("Little Stars").Get<Draggables>()->IsSolved) << "one of them hangs too low";
  Drag("Little Star 2", {0, 3.4f});
  Until("it falls on all", [&] { return Thing("Little Stars").Get<Draggables>()->IsSolved; }, 1);
  EXPECT_FALSE(looks("White Cat 4") == lying || looks("White Cat 6") == standing) << "their ears are up, too";
}

TEST_F(LastStar, NoLittleStarStaysUnderThePauseButton) {
  Mend(*this);
  MendAgain(*this);
  Bursts(*this);
  Drag("Little Star 3", At("Pause"));
  Until("it hangs beside it", [&] { return Length(At("Little Star 3") - At("Pause")) > 0.8f; }, 1);
  Until("and still high up", [&] { return Loose("Little Star 3").Placed(); }, 1);
}

TEST_F(LastStar, TheLightOnTheRoofGoesOutWithTheLittleStars) {
  for (std::size_t i = 0; i + 1 < s_forAll.moves.size(); ++i) s_forAll.moves[i](*this);
  EXPECT_TRUE(Thing("Pool 2").IsActive());
  Until("they are handed out", [&] { return Thing("Little Star 2").LocalScale().x == 0; }, 5);
  Frames(1);
  for (const char* pool : {"Pool 1", "Pool 2", "Pool 3"}) EXPECT_FALSE(Thing(pool).IsActive());
}

TEST_F(LastStar, ItsRopeRunsOutWithTheLoopThatTheHandCarriesAshore) {
  for (std::size_t i = 0; i + 1 < s_forAll.moves.size(); ++i) s_forAll.moves[i](*this);
  Until("the other shore is there", [&] { return Thing("Mooring Loop").IsActive(); }, 15);
  Point(At("Mooring Loop"));
  Press();
  Point({1, 0});
  const std::vector<Vec3>& rope = Thing("Rope").Get<LineRenderer>()->points;
  EXPECT_LT(Length(rope.front().xy() - At("Mooring Loop")), 1);
  EXPECT_LT(Length(rope.back().xy() - At("Rope")), 0.1f) << "on the house";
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
  const Vec2 hangs = At("Star"), point = At("Left Point") - hangs;
  Point(hangs);
  Press();
  Point(hangs + Vec2{0.5f, 0});
  EXPECT_LT(Length(At("Left Point") - At("Star") - point), 0.3f) << "the other one holds";
  Release();
  for (const Vec2 pulledTo : {hangs, hangs + Vec2{0.4f, -0.3f}, hangs + Vec2{4, -2}}) {
    Drag("Star", pulledTo);
    Wait(1);
    EXPECT_LT(Length(At("Star") - hangs), 0.01f);
    EXPECT_TRUE(Loose("Star").Placed());
  }
}

TEST_F(LastStar, BurstsAlsoWhenTheHandHoldsItFast) {
  Mend(*this);
  MendAgain(*this);
  Point(At("Star"));
  Press();
  Until("it is swiped", [&] { return Thing("Star").Get<BreakableObject>()->IsBreakable; });
  Bursts(*this);
  Release();
  EXPECT_TRUE(Thing("Little Star 1").IsActive());
}

}  // namespace
