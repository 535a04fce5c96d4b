#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kPlates[]{{-5.4f, 2.2f}, {0, 2.2f}, {5.4f, 2.2f}}, kNapkin{5.75f, -2.5f};

Move OnPlate(const char* biscuit, int plate, Vec2 at) { return Put(biscuit, kPlates[plate] + at); }
constexpr Vec2 kUpper{0, 0.9f}, kLower{0, -0.9f}, kLeft{-0.9f, -0.6f}, kRight{0.9f, -0.6f};

const LevelSolution s_fair{
    "Biscuits",
    "Distributables_0",
    {OnPlate("Star 1", 0, kUpper), OnPlate("Heart 1", 0, kLower), OnPlate("Star 2", 1, kUpper),
     OnPlate("Heart 2", 1, kLower), OnPlate("Star 3", 2, kUpper), OnPlate("Heart 3", 2, kLower), Put("Fish", kNapkin)}};
const LevelSolution s_kinds{"Biscuits",
                            "Distributables_1",
                            {OnPlate("Star 1", 0, kUpper), OnPlate("Star 2", 0, kLeft), OnPlate("Star 3", 0, kRight),
                             OnPlate("Heart 1", 2, kUpper), OnPlate("Heart 2", 2, kLeft), OnPlate("Heart 3", 2, kRight),
                             OnPlate("Fish", 1, {})}};

TEST(Biscuits, AreUnfairWithTheFishOnAPlate) {
  LevelPlayer player("Biscuits");
  for (std::size_t i = 0; i + 1 < s_fair.moves.size(); ++i) s_fair.moves[i](player);
  player.Put("Fish", kPlates[1] + Vec2{1.7f, 0});
  EXPECT_TRUE(player.Loose("Fish").Placed());
  EXPECT_LT(Length(player.At("Fish") - kPlates[1]), 1.45f) << "it has slid in from the rim";
  EXPECT_EQ(player.Solution(), "");
  player.Until("the cat insists", [&, at = player.At("Paw")] { return Length(player.At("Paw") - at) > 0.35f; }, 2);
  player.Put("Fish", kNapkin);
  EXPECT_EQ(player.Solution(), "Distributables_0");
}

TEST(Biscuits, OnTheNapkinAreTheCatsInAnyOrder) {
  LevelPlayer player("Biscuits");
  for (std::size_t i = 0; i + 1 < s_kinds.moves.size(); ++i) s_kinds.moves[i](player);
  player.Put("Fish", kNapkin);
  EXPECT_EQ(player.Solution(), "Distributables_1");
  player.Until("it is taken away", [&] { return player.At("Fish").x > 10; }, 4);
}

TEST(Biscuits, StayOnTheCloth) {
  LevelPlayer player("Biscuits");
  player.Put("Fish", {8.7f, 3});
  EXPECT_LT(player.At("Fish").x, 7.3f);
}

}  // namespace
