#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/behaviours/looks/CleanableSurface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

// Presses the stone, and drags that way.
void Push(LevelPlayer& player, Vec2 to) {
  const Vec2 from = player.At("Date Stone");
  player.Point(from);
  player.Press();
  player.Wait(0.3f);
  constexpr int steps = 12;
  for (int i = 1; i <= steps; ++i) player.Point(Lerp(from, to, static_cast<float>(i) / steps));
  player.Release();
  player.Wait(1);
}

void BringToTheCat(LevelPlayer& player) {
  const auto isThere = [&] { return player.Thing("Share 1").Get<Collider>()->Contains(player.At("Date Stone")); };
  for (int pushes = 0; pushes < 12 && !isThere(); ++pushes) Push(player, {0, -2});
}

void Lick(LevelPlayer& player) {
  player.Wait(0.5f);
  player.Click(player.At("Date Stone"));
}

void FindStone(LevelPlayer& player) {
  BringToTheCat(player);
  Lick(player);
  player.Wait(4);
}
const DaySolution s_found{"daily/levels/the_key_to_the_larder", [](LevelPlayer& player) {
                            FindStone(player);
                            player.Put("Key", player.At("Neck"));
                          }};
const LevelStep s_pages[] = {
    {"The Key to the Larder", 0, "1", 0.2f, {BringToTheCat}},
    {"The Key to the Larder", 0, "2", 0.2f, {FindStone, [](LevelPlayer& player) {
                                               player.Point(player.At("Key"));
                                               player.Press();
                                               player.Point(player.At("Neck") + Vec2{-2.6f, 1.2f});  // beside it
                                             }}}};

struct TheKeyToTheLarder : testing::Test, DayPlayer {
  TheKeyToTheLarder() : DayPlayer("The Key to the Larder", 1) {}
};

TEST_F(TheKeyToTheLarder, IsTheCatsOnceItHasTheStone) {
  See("1 start");
  Push(*this, At("Key"));
  EXPECT_LT(At("Date Stone").x, 0) << "the way that the hand goes";
  See("2 it slips on");
  Until("the cat thinks of it", [&] { return SomebodyThinks(*this); });
  Wait(1);
  See("2 thought");
  BringToTheCat(*this);
  Wait(1);
  See("3 before the cat");
  Wait(4);
  EXPECT_FALSE(Thing("Share 1").Get<CleanableSurface>()->IsCleaned()) << "the hand finds it";
  Lick(*this);
  See("4 bitten");
  Wait(4);
  See("5 ready");
  Point(At("Key"));
  Press();
  Point(At("Neck"));
  Wait(0.3f);
  See("5 key at the neck");
  const auto &key = *Thing("Key").Get<SpriteRenderer>(), &cat = *Thing("Sits").Get<SpriteRenderer>();
  EXPECT_GT(std::pair(key.sortingLayer, key.sortingOrder), std::pair(cat.sortingLayer, cat.sortingOrder));
  Release();
  Until("it is solved", [&] { return Solution() != ""; }, 2);
  Wait(2.5f);
  See("6 gone");
  Wait(3);
  See("7 solved");
}

TEST_F(TheKeyToTheLarder, IsNobodysBefore) {
  const Vec2 key = At("Key"), cat = At("Cat");
  Drag(key, {0, 0});
  EXPECT_TRUE(At("Key") == key);
  Drag(At("Paws") + Vec2{0, 1}, {0, -2});
  EXPECT_TRUE(At("Cat") == cat) << "there is nothing to eat yet";
}

TEST_F(TheKeyToTheLarder, IsHeardWhereItLies) {
  for (const Vec2 touched : {At("Cat"), Vec2{4.2f, 0.4f}}) {  // and the bowl's rim
    Click(touched);
    Wait(0.12f);
    EXPECT_TRUE(Thing("Date Stone").Get<Answers>()->IsMoving()) << touched.x;
    See("hop " + std::to_string(touched.x));
    Wait(1);
  }
}

TEST_F(TheKeyToTheLarder, NoSpoonGetsHoldOfTheStone) {
  EXPECT_TRUE(Thing("Mound").IsActive());
  Point(At("Guest in Honey"));
  Press();
  for (int strokes = 0; strokes < 40; ++strokes) {
    Point(At("Date Stone"));
    EXPECT_GT(Length(At("Guest in Honey") - At("Date Stone")), 0.7f);
    EXPECT_LT(Length(At("Date Stone")), 2.8f) << "nor does one hide it";
  }
  Release();
  EXPECT_FALSE(Thing("Mound").IsActive()) << "but brings it to light";
}

TEST_F(TheKeyToTheLarder, FoodIsEatenByWhomItLiesBefore) {
  const Vec2 food = HeadingOf(198).Turned({2.2f, 0});
  Point(food);
  Press();
  Wait(0.5f);
  EXPECT_LT(Length(At("Guest in Denim") - food), 0.5f);
  Release();
}

TEST_F(TheKeyToTheLarder, IsSoughtByEachInTheirOwnShare) {
  Point(At("Guest in Plum"));
  Press();
  Point({-3, 2});
  Wait(0.2f);
  const Vec2 spoon = At("Guest in Plum");
  EXPECT_LT(Length(Thing("Share 5").Get<Collider>()->ClosestPoint(spoon) - spoon), 0.01f);
  Release();
  Wait(1);
  EXPECT_FALSE(Thing("Share 4").Get<CleanableSurface>()->IsCleaned());
}

}  // namespace
