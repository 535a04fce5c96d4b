#include "game/levels/ladles/Ladle.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kPegs[] = {{-3.8f, 3.65f}, {-1.9f, 2.45f}, {0, 1.25f}, {1.9f, 3.55f}, {3.8f, 2.35f}};

const LevelSolution s_stairs{"Ladles",
                             "HangingToolsController_0",
                             {Put("Lagoon Ladle", kPegs[0]), Put("Fern Ladle", kPegs[1]), Put("Rose Ladle", kPegs[2]),
                              Put("Plum Ladle", kPegs[3]), Put("Denim Ladle", kPegs[4])}};

struct Ladles : testing::Test, LevelPlayer {
  Ladles() : LevelPlayer("Ladles") {}

  std::string PegOf(const std::string& ladle) {
    const Collider* peg = Thing(ladle).Get<Ladle>()->Peg();
    return peg ? peg->object().Parent()->name : "";
  }
};

TEST_F(Ladles, HangWhereverTheyAreLetGoAboveAPegAndElseFall) {
  for (Vec2 aside : {Vec2{0.1f, 0.8f}, Vec2{-0.4f, -0.3f}, Vec2{0.5f, -1}}) {
    Put("Rose Ladle", kPegs[2] + aside);
    EXPECT_EQ(PegOf("Rose Ladle"), "Peg 3");
    Put("Rose Ladle", kPegs[2] + Vec2{1.6f, -0.4f});
    EXPECT_EQ(PegOf("Rose Ladle"), "");
    Wait(1);
    EXPECT_LT(At("Rose Ladle").y, 0);
  }
}

TEST_F(Ladles, MakeRoomForEachOther) {
  Put("Lagoon Ladle", kPegs[0]);
  Put("Fern Ladle", kPegs[1]);
  Put("Fern Ladle", kPegs[0]);
  Wait(1);
  EXPECT_EQ(PegOf("Fern Ladle"), "Peg 1");
  EXPECT_EQ(PegOf("Lagoon Ladle"), "Peg 2") << "they have changed places";
  Put("Rose Ladle", kPegs[0]);
  Wait(1);
  EXPECT_EQ(PegOf("Rose Ladle"), "Peg 1");
  EXPECT_EQ(PegOf("Fern Ladle"), "") << "the other one came from the worktop";
}

TEST_F(Ladles, AreTriedByThePeaOnceAllHang) {
  const Vec2 pod = At("Pea");
  const char* const ladles[] = {"Fern Ladle", "Lagoon Ladle", "Rose Ladle", "Plum Ladle", "Denim Ladle"};
  for (int i = 0; i < 5; ++i) Put(ladles[i], kPegs[i]);
  Until("it is in the first ladle", [&] { return Length(At("Pea") - At("Fern Ladle")) < 1.8f; });
  Until("it has gone back", [&] { return Length(At("Pea") - pod) < 0.01f; });
  Put("Lagoon Ladle", kPegs[0]);
  Until("they are stairs", [&] { return Solution() == "HangingToolsController_0"; }, 3);
  Until("it sets off at once", [&] { return Length(At("Pea") - pod) > 0.1f; }, 0.2f);
  Until("it is in the soup", [&] { return At("Pea").x > 5; });
}

}  // namespace
