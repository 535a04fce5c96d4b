#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

const DaySolution s_bows{"daily/levels/dont_look", [](LevelPlayer& player) {
                           player.Put("Stripes", {-6.6f, 1});
                           player.Put("Dots", {-2.2f, -0.3f});
                           player.Put("Checks", {2.4f, -2});
                           player.Put("Zigzag", {5.3f, 0});
                           player.Put("Sprigs", {1, 3});
                           player.Wait(1);
                           player.Touch("Door");
                         }};
const LevelStep s_page{"Don't Look", 0};

struct DontLook : testing::Test, DayPlayer {
  DontLook() : DayPlayer("Don't Look", 1) {}

  bool IsHidden(const std::string& gift) {
    return Thing(gift).Get<SpriteRenderer>()->sprite->name.ends_with("_hidden");
  }
};

TEST_F(DontLook, IsSolvedOnceOnlyBowsAreSeen) {
  See("1 start");
  Put("Stripes", {-6.6f, 1});
  Wait(0.6f);
  EXPECT_TRUE(IsHidden("Stripes"));
  Put("Dots", {-2.2f, -0.3f});
  Put("Checks", {2.4f, -2});
  Wait(1);
  See("2 three");
  Put("Zigzag", {5.3f, 0});
  EXPECT_EQ(Solution(), "");
  Put("Sprigs", {1, 3});
  Wait(1);
  See("3 bows");
  EXPECT_EQ(Solution(), "") << "somebody wants to be let in";
  Touch("Door");
  Until("it is solved", [&] { return Solution() != ""; }, 2);
  Wait(1.2f);
  See("4 somebody looks");
  Wait(3);
  See("5 the cat");
  Wait(4);
  See("6 solved");
}

TEST_F(DontLook, IsSeenInTheLightThroughTheKeyhole) {
  Try("Sprigs", {-2.8f, 3});
  Wait(1.5f);
  EXPECT_FALSE(Loose("Sprigs").HasPlace());
  EXPECT_LT(At("Sprigs").y, -3) << "it has fallen";
}

TEST_F(DontLook, IsSeenBeforeAnyOtherPatternAndAgainInTheHand) {
  Try("Stripes", {-2.4f, 0});
  Wait(1.5f);
  EXPECT_FALSE(Loose("Stripes").HasPlace());
  EXPECT_LT(At("Stripes").y, -3) << "it has fallen";
  const SceneObject& eye = Thing("Eye");
  Until("somebody sees it", [&] { return eye.LocalScale().x > 1.4f; }, 5);
  See("seen");
  Put("Stripes", {-7, -1});
  Wait(0.6f);
  EXPECT_TRUE(IsHidden("Stripes"));
  Try("Stripes", {0, -3});
  Wait(1);
  EXPECT_FALSE(IsHidden("Stripes"));
}

}  // namespace
