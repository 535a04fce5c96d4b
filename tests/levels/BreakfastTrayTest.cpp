#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Sweep(std::string crumb, Vec2 over) {
  return [=](LevelPlayer& player) {
    player.Try(crumb, over);
    player.Until("it is out", [&] { return !player.Thing(crumb).IsActive(); }, 2);
  };
}

constexpr Vec2 kLeft{-8, -2.6f};

// All round.
const LevelSolution s_fliesOff{"Breakfast Tray",
                               "Removables_0",
                               {Sweep("Crumb 1", kLeft), Sweep("Crumb 2", {-0.9f, -4.3f}),
                                Sweep("Crumb 3", {7.2f, -2.7f}), Sweep("Crumb 4", {-8, 2.2f})},
                               0,
                               0};

struct BreakfastTray : testing::Test {
  LevelPlayer player{"Breakfast Tray"};

  void ComesToRest() {
    Vec2 before{100, 0};
    player.Until("the croissant lies still", [&] {
      return Length(std::exchange(before, player.At("Croissant")) - player.At("Croissant")) < 0.001f;
    });
  }
  bool IsSolved() { return !player.Solution().empty(); }
};

TEST_F(BreakfastTray, TheCroissantLiesWhereItIsPulledWhereverTheHandLaysIt) {
  ComesToRest();
  const Vec2 alone = player.At("Croissant");
  EXPECT_LT(Length(alone - player.At("First Sparrow")), 2.5f);
  player.Try("Croissant", player.At("Plate"));
  ComesToRest();
  EXPECT_LT(Length(player.At("Croissant") - alone), 0.1f);
  Sweep("Crumb 2", kLeft)(player);
  player.Wait(1);
  ComesToRest();
  EXPECT_LT(std::abs(player.At("Croissant").x), 1.5f) << "it lies between them";
}

TEST_F(BreakfastTray, SweptOverTheNearestEdgesItEndsBeforeTheCat) {
  for (const auto& [crumb, over] : {std::pair{"Crumb 1", Vec2{1.6f, -4.4f}},
                                    {"Crumb 2", Vec2{-0.9f, -4.4f}},
                                    {"Crumb 3", Vec2{7, -2.7f}},
                                    {"Crumb 4", Vec2{7, 0.9f}}})
    Sweep(crumb, over)(player);
  const SpriteRenderer& croissant = *player.Thing("Croissant").Get<SpriteRenderer>();
  player.Until("it takes a bite", [&] { return croissant.sprite->name == "croissant_two_ends"; }, 6);
  player.Wait(2);
  EXPECT_FALSE(IsSolved());
  player.Until("the first sits at the right", [&] { return player.At("First Sparrow").x > 6.1f; }, 4);
  player.Tap("First Sparrow");
  player.Wait(1.5f);
  EXPECT_LT(player.At("First Sparrow").x, -6) << "it flies across";
  player.Tap("Sparrow 1");
  player.Until("they pull it to the middle, and up", [&] { return IsSolved(); }, 5);
}

TEST_F(BreakfastTray, TooFewOfThemGetItOffThePlateButNoFurther) {
  for (const auto& [crumb, over] :
       {std::pair{"Crumb 1", kLeft}, {"Crumb 3", Vec2{7.2f, -2.7f}}, {"Crumb 4", Vec2{-8, 2.2f}}})
    Sweep(crumb, over)(player);
  player.Point({-4, 0});
  const SceneObject& croissant = player.Thing("Croissant");
  const float size = croissant.LocalScale().x;
  for (const char* when : {"they try", "they try again"}) {
    player.Until(when, [&] { return croissant.LocalScale().x > size * 1.1f; }, 12);
    player.Until("it falls back", [&] { return croissant.LocalScale().x == size; }, 2);
  }
  EXPECT_FALSE(IsSolved());
}

TEST_F(BreakfastTray, ASparrowShiesFromTheHandAndMakesRoomForTheCroissant) {
  ComesToRest();
  const Vec2 perch = player.At("First Sparrow");
  const SceneObject& sitting = *player.Thing("First Sparrow").Child("Sitting");
  player.Point(perch + Vec2{0.4f, 0});
  player.Until("it spreads its wings", [&] { return !sitting.IsActive() && player.At("First Sparrow").x < 5.8f; }, 1);
  player.Point({-4, -1});
  player.Until("it sits again", [&] { return sitting.IsActive() && player.At("First Sparrow").x > 6.1f; }, 1);
  player.Try("Croissant", perch - Vec2{0.8f, 0});
  player.Until("it is on the other side", [&] { return player.At("First Sparrow").x < -6; }, 2);
  ComesToRest();
  EXPECT_LT(player.At("Croissant").x, -3) << "and so is the croissant";
}

TEST_F(BreakfastTray, ASparrowFliesWhereTheHandLeadsIt) {
  player.Drag("First Sparrow", {2, 3.5f});
  player.Until("it is there", [&] { return Length(player.At("First Sparrow") - Vec2{2.3f, 3.95f}) < 1; }, 2);
}

TEST_F(BreakfastTray, TheCatLeapsAtWhatComesNear) {
  const SpriteRenderer& croissant = *player.Thing("Croissant").Get<SpriteRenderer>();
  player.Try("Croissant", {3.9f, -2.6f});
  player.Until("it takes a bite", [&] { return croissant.sprite->name == "croissant_two_ends"; }, 2);
  ComesToRest();
  EXPECT_GT(player.At("Croissant").y, 1) << "the sparrow has it back";
}

TEST_F(BreakfastTray, OnceTheCrumbsAreGoneTheFirstTriesTheOtherSide) {
  for (const char* crumb : {"Crumb 1", "Crumb 2", "Crumb 3", "Crumb 4"}) Sweep(crumb, {7.2f, 0.9f})(player);
  player.Point({-4, 0});
  const auto isAcross = [&] { return player.At("First Sparrow").x < -7; };
  player.Until("it is there", isAcross, 12);
  player.Until("it is back", [&] { return player.At("First Sparrow").x > 6; }, 4);
  EXPECT_FALSE(IsSolved());
  player.Until("it tries again", isAcross, 20);
  player.Tap("First Sparrow");
  player.Wait(3);
  EXPECT_LT(player.At("First Sparrow").x, -6) << "where the hand has touched it, it stays";
}

TEST_F(BreakfastTray, WhereverACrumbIsLetGoSomebodyComesForIt) {
  Sweep("Crumb 2", player.At("Plate"))(player);
  Sweep("Crumb 3", player.At("Cup") - Vec2(0.5f, 1.4f))(player);
  Sweep("Crumb 4", {-4, 0})(player);
  player.Tap("Crumb 1");
  player.Until("all are here", [&] { return player.Thing("Sparrow 4").IsActive(); }, 2);
}

}  // namespace
