#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/mechanics/cleaning/CleanableSurface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

// Who sits round the bowl: their part of it lies so many degrees from the right.
constexpr std::pair<const char*, float> kGuests[] = {
    {"Guest in Honey", 54}, {"Guest in Lagoon", 126}, {"Guest in Denim", 198}, {"Guest in Plum", -18}};
constexpr float kCat = -90;

// From behind it, towards the cat.
void PushOn(LevelPlayer& player) {
  const Vec2 stone = player.At("Date Stone");
  const float lies = AngleOf(stone), side = ShorterTurn(lies, kCat) < 0 ? -1.0f : 1.0f;
  const auto way = [=](const auto& guest) { return std::abs(ShorterTurn(lies - side * 8, guest.second)); };
  const auto& [guest, part] = *std::ranges::min_element(kGuests, {}, way);
  const auto at = [part = part, side](float degrees, float out) {
    return HeadingOf(part + side * degrees).Turned({out, 0});
  };
  player.Point(player.At(guest));
  player.Press();
  for (const Vec2 to : {at(-33, 3.5f), at(-33, Length(stone)), at(33, Length(stone))}) player.Point(to);
  player.Release();
  player.Wait(1);
}

bool MayLick(LevelPlayer& player) { return player.Thing("Cat").Get<LevelObject>()->TakesInput(); }

void BringToTheCat(LevelPlayer& player) {
  for (int pushes = 0; pushes < 12 && !MayLick(player); ++pushes) PushOn(player);
}

void Lick(LevelPlayer& player) {
  player.Drag(player.At("Paws") + Vec2{0, 1}, player.At("Date Stone"));
  player.Wait(0.8f);
}

const DaySolution s_found{"daily/levels/the_key_to_the_larder", [](LevelPlayer& player) {
                            BringToTheCat(player);
                            Lick(player);
                            player.Wait(4);
                            player.Put("Key", player.At("Neck"));
                          }};

struct TheKeyToTheLarder : testing::Test, DayPlayer {
  TheKeyToTheLarder() : DayPlayer("The Key to the Larder", 1) {}
};

TEST_F(TheKeyToTheLarder, IsTheCatsOnceItHasTheStone) {
  See("1 start");
  PushOn(*this);
  See("2 it slips on");
  Until("the cat thinks of it", [&] { return SomebodyThinks(*this); });
  Wait(1);
  See("2 thought");
  BringToTheCat(*this);
  See("3 before the cat");
  Lick(*this);
  See("4 bitten");
  Wait(4);
  See("5 ready");
  Put("Key", At("Neck"));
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
  EXPECT_TRUE(At("Cat") == cat) << "there is nothing for it yet";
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
