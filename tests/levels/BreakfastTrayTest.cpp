#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "tests/levels/Thoughts.h"

namespace {

Move Sweep(std::string crumb, Vec2 over) {
  return [=](LevelPlayer& player) {
    player.Try(crumb, over);
    player.Until("it is out", [&] { return !player.Thing(crumb).IsActive(); }, 2);
  };
}

constexpr Vec2 kLeft{-8, -2.6f}, kRight{7, -2.6f};

// One at each edge, and one more on the right: it is laid a little nearer to those two.
const LevelSolution s_fliesOff{"Breakfast Tray",
                               "Removables_0",
                               {Sweep("Crumb 1", kLeft), Sweep("Crumb 2", {-0.5f, -4.3f}), Sweep("Crumb 3", kRight),
                                Sweep("Crumb 4", {-5.8f, 4.6f}), Put("Croissant", {0.8f, -0.7f})},
                               0,
                               0.4f};

struct BreakfastTray : testing::Test {
  LevelPlayer player{"Breakfast Tray"};

  void LayCroissant(Vec2 at) {
    player.Try("Croissant", at);
    player.Until(
        "it may be taken again",
        [&] { return IsSolved() || player.Thing("Croissant").Get<LevelObject>()->TakesInput(); }, 8);
  }
  bool IsSolved() { return !player.Solution().empty(); }
};

TEST_F(BreakfastTray, PulledFromOneSideTheCroissantComesBackToItsPlate) {
  const Vec2 home = player.At("Croissant");
  player.Try("Croissant", {0, 0});
  player.Wait(1);
  EXPECT_GT(player.At("Croissant").x, 0.5f) << "the only sparrow sits on the right";
  LayCroissant({0, 0});
  EXPECT_NEAR(player.At("Croissant").x, home.x, 0.1f);
  player.Until("it thinks of those who still wait", [&] { return SomebodyThinks(player); }, 1.5f);
}

TEST_F(BreakfastTray, WhereAllSitInARowTheyFlyAcrossWhenTouchedAndAfterEachPullInVain) {
  for (const char* crumb : {"Crumb 1", "Crumb 2", "Crumb 3", "Crumb 4"})
    Sweep(crumb, {std::min(player.At(crumb).x, 1.5f), 4.7f})(player);
  player.Until("one thinks of the croissant between them", [&] { return SomebodyThinks(player); }, 7);
  LayCroissant({0, 0});
  EXPECT_FALSE(IsSolved());
  player.Wait(1.5f);  // until they sit again
  player.Tap("Sparrow 1");
  player.Wait(1.5f);
  EXPECT_LT(player.At("Sparrow 1").y, -3);
  for (int tries = 0; tries < 3 && !IsSolved(); ++tries) LayCroissant({0, 0}), player.Wait(1.5f);
  EXPECT_TRUE(IsSolved());
}

TEST_F(BreakfastTray, OnceTheySitAllRoundOneThinksOfACroissantInTheMiddle) {
  const auto& wish = *player.Thing("Thought").Child("Bubble")->Child("Wish")->Get<SpriteRenderer>();
  for (const auto& [crumb, over] : {std::pair{"Crumb 1", kLeft},
                                    {"Crumb 2", Vec2{-0.5f, -4.3f}},
                                    {"Crumb 3", Vec2{3, -4.3f}},
                                    {"Crumb 4", Vec2{-2.4f, -4.3f}}})
    Sweep(crumb, over)(player);
  player.Until("one thinks", [&] { return SomebodyThinks(player); }, 7);
  EXPECT_EQ(wish.sprite->name, "wish_both_sides");
  LayCroissant({0, 0});
  player.Until("one thinks again", [&] { return SomebodyThinks(player); }, 2);
  EXPECT_EQ(wish.sprite->name, "wish_both_sides") << "it has just been in the middle";
  player.Until("one thinks anew", [&] { return wish.sprite->name == "wish_in_middle"; }, 20);
}

TEST_F(BreakfastTray, WhatIsPutOnADishOrOfferedToAShadowIsTaken) {
  Sweep("Crumb 2", player.At("Plate") - Vec2(0, 1.7f))(player);
  EXPECT_TRUE(player.Thing("Sparrow 1").IsActive());
  Sweep("Crumb 3", player.At("Shadow 4"))(player);
  EXPECT_TRUE(player.Thing("Sparrow 2").IsActive());
  player.Try("Crumb 1", {0, -2.6f});
  player.Until("one thinks of what stays on the tray", [&] { return SomebodyThinks(player); }, 1.5f);
}

}  // namespace
