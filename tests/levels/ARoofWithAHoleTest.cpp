#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/a_roof_with_a_hole/StarlitRoof.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

const std::vector<std::string> s_bundles{"Palm", "Olive", "Reeds", "Eucalyptus", "Laurel", "Willow"};

void CoverRoof(LevelPlayer& player) {
  for (int i = 0; i < 6; ++i)
    if (!player.Loose(s_bundles[i]).Placed()) player.Put(s_bundles[i], player.At("Gap " + std::to_string(i + 1)));
  player.Wait(0.5f);
}
const DaySolution s_withAStar{"daily/levels/a_roof_with_a_hole", [](LevelPlayer& player) {
                                CoverRoof(player);
                                player.Wait(2);
                                player.Try("Eucalyptus", {0, -3});
                                player.Wait(3);
                              }};
const LevelStep s_page{"A Roof with a Hole", 0};

struct ARoofWithAHole : testing::Test, DayPlayer {
  ARoofWithAHole() : DayPlayer("A Roof with a Hole", 1) {}

  void Cover(const std::string& bundle, int gap) { Put(bundle, At("Gap " + std::to_string(gap))); }
  void CoverAll() { CoverRoof(*this); }
  float Night() { return Thing("Night").Get<CanvasGroup>()->alpha; }
  bool IsDark() { return Thing("Stars").Get<StarlitRoof>()->IsDark(); }
};

TEST_F(ARoofWithAHole, IsTooTightWithSixAndTheCatTakesTheOneThatComesDownAgain) {
  See("1 start");
  const float evening = Night();
  const Vec2 fork = At("Fork");
  CoverAll();
  EXPECT_EQ(Solution(), "");
  EXPECT_TRUE(IsDark());
  EXPECT_EQ(Night(), 1);
  Wait(2);
  EXPECT_LT(At("Fork").y, fork.y - 2) << "it has fallen";
  See("2 dark");

  Try("Eucalyptus", {0, -3});
  EXPECT_FALSE(IsDark());
  EXPECT_GT(Night(), evening) << "only one star looks in";
  EXPECT_EQ(Solution(), "");
  Wait(0.8f);
  See("3 a star");
  Until("it is solved", [&] { return Solution() != ""; }, 3);
  See("4 lies down");
  Wait(3);
  EXPECT_GT(At("Fork").y, fork.y - 0.2f) << "it is back on the table";
  See("5 solved");
}

TEST_F(ARoofWithAHole, TheFallenForkHopsBackWhenItIsTouched) {
  const Vec2 fork = At("Fork");
  CoverAll();
  Wait(2);
  Tap("Fork");
  Wait(1);
  EXPECT_GT(At("Fork").y, fork.y - 0.2f);
  EXPECT_TRUE(IsDark()) << "and doesn't fall again";
}

TEST_F(ARoofWithAHole, MayHaveAnyGapWhateverComesFirst) {
  for (int gap : {1, 3, 6}) {
    GoBack();
    Begin(gap);
    Put(s_bundles[gap - 1], At("Cat"));
    for (int i = 1; i <= 6; ++i) {
      if (i == gap) continue;
      EXPECT_EQ(Solution(), "");
      Cover(s_bundles[i - 1], i);
    }
    Until("it is solved", [&] { return Solution() != ""; }, 2);
    Wait(4);
    See("solved");
  }
}

TEST_F(ARoofWithAHole, IsThoughtOfAsTooDarkByTheCat) {
  const SceneObject& bubble = Thing("Bubble");
  Cover("Palm", 1);
  Wait(12);
  EXPECT_EQ(bubble.LocalScale().x, 0) << "it doesn't know the dark yet";
  CoverAll();
  Until("the cat thinks", [&] { return bubble.LocalScale().x > 0.9f; }, 12);
  See("thought of light");
}

TEST_F(ARoofWithAHole, IsLeftWithAGapByWhoeverWantsIt) {
  for (int gap = 2; gap <= 6; ++gap) Cover(s_bundles[gap - 1], gap);
  Until("the cat asks for it", [&] { return Thing("Palm").Get<Answers>()->IsMoving(); }, 1);
  Wait(8);
  EXPECT_EQ(Solution(), "") << "the last bundle may yet come";
  Until("the cat has it", [&] { return Solution() != ""; }, 4);
  Wait(3);
  EXPECT_TRUE(Thing("Lies").IsActive()) << "and lies on it";
  See("left with a gap");
}

TEST_F(ARoofWithAHole, HasOneBundleInAGap) {
  Cover("Palm", 2);
  Cover("Olive", 2);
  Wait(1);
  EXPECT_EQ(Loose("Olive").ActiveTarget(), Thing("Gap 2").Get<Collider>());
  EXPECT_NE(Loose("Palm").ActiveTarget(), Thing("Gap 2").Get<Collider>());
}

}  // namespace
