#include "engine/physics/Collider.h"
#include "game/mechanics/cleaning/CleanableSurface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

// To and fro before them, whose part lies so many degrees from the right.
void EatAs(LevelPlayer& player, const std::string& guest, float degrees) {
  player.Point(player.At(guest));
  player.Press();
  for (float out : {3.4f, 2.5f, 1.6f})
    for (float side : {-30.0f, 30.0f}) player.Point(HeadingOf(degrees + side).Turned({out, 0}));
  player.Release();
  player.Wait(0.8f);
}

const DaySolution s_eaten{"daily/levels/the_key_to_the_larder", [](LevelPlayer& player) {
                            EatAs(player, "Guest in Denim", 198);
                            EatAs(player, "Guest in Lagoon", 126);
                            EatAs(player, "Guest in Honey", 54);
                            EatAs(player, "Guest in Plum", 342);
                            player.Wait(1.5f);
                            player.Drag(player.At("Paws") + Vec2{0, 1}, {0.6f, -2.4f});
                            EatAs(player, "Cat", 270);
                            player.Wait(4);
                            player.Put("Key", player.At("Neck"));
                          }};

struct TheKeyToTheLarder : testing::Test, DayPlayer {
  TheKeyToTheLarder() : DayPlayer("The Key to the Larder", 1) {}

  void Eat(const std::string& guest, float degrees) { EatAs(*this, guest, degrees); }
};

TEST_F(TheKeyToTheLarder, IsTheCatsOnceItHasFoundTheStone) {
  See("1 start");
  Eat("Guest in Denim", 198);
  See("2 denim");
  Eat("Guest in Lagoon", 126);
  Eat("Guest in Honey", 54);
  Eat("Guest in Plum", 342);
  See("3 four");
  Wait(1.5f);
  See("4 asks");
  Point(At("Paws") + Vec2{0, 1});
  Press();
  Point({0.6f, -2.4f});
  See("4 licks");
  Release();
  Wait(0.6f);
  Eat("Cat", 270);
  Wait(0.2f);
  See("5 stone");
  Wait(4);
  See("6 ready");
  Put("Key", At("Neck"));
  Until("it is solved", [&] { return Solution() != ""; }, 2);
  Wait(2.5f);
  See("7 gone");
  Wait(3);
  See("8 solved");
}

TEST_F(TheKeyToTheLarder, IsNobodysBefore) {
  const Vec2 key = At("Key"), cat = At("Cat");
  Drag(key, {0, 0});
  EXPECT_TRUE(At("Key") == key);
  Drag(At("Paws") + Vec2{0, 1}, {0, -2});
  EXPECT_TRUE(At("Cat") == cat) << "it lets the others eat first";
}

TEST_F(TheKeyToTheLarder, TheCatCanBeTakenByItsPaws) {
  for (const auto& [guest, part] : {std::pair("Guest in Denim", 198), {"Guest in Lagoon", 126}, {"Guest in Honey", 54}})
    Eat(guest, static_cast<float>(part));
  Eat("Guest in Plum", 342);
  const float seat = At("Cat").y;
  for (const Vec2 at : {Vec2{-0.8f, -3.8f}, {0.8f, -3.8f}, {0, -4}}) {
    Wait(1);
    Point(at);
    Press();
    Point(at + Vec2{0, 2});
    Wait(0.3f);
    EXPECT_GT(At("Cat").y, seat + 0.5f) << at.x;
    Release();
  }
}

TEST_F(TheKeyToTheLarder, FoodIsEatenByWhomItLiesBefore) {
  const Vec2 food = HeadingOf(198).Turned({2.2f, 0});
  Point(food);
  Press();
  Wait(0.5f);
  EXPECT_LT(Length(At("Guest in Denim") - food), 0.5f);
  Release();
  const Vec2 cat = At("Cat");
  Drag(HeadingOf(270).Turned({2.2f, 0}), {0, -1});
  EXPECT_TRUE(At("Cat") == cat) << "it isn't its turn yet";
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
