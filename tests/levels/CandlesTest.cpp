#include "engine/render/DrawOrder.h"
#include "game/behaviours/looks/LooksAtMissing.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kInTray{-2.3f, -2.9f}, kLeft{2.8f, 2.3f}, kMiddle{4.5f, 2.8f}, kRight{6.2f, 2.3f};

const LevelSolution s_away{"Candles",
                           "Good Night",
                           {Tap("Tray"), Put("Tomato Candle", kInTray), Put("Honey Candle", kInTray),
                            Put("Lagoon Candle", kInTray), Tap("Tray")},
                           true};
const LevelSolution s_evening{
    "Candles",
    "Long Evening",
    {Put("Tomato Candle", kMiddle), Put("Honey Candle", kLeft), Put("Lagoon Candle", kRight)}};

TEST(Candles, TheBoxFliesOpenUnderACandleAndShutsAtATouch) {
  LevelPlayer player("Candles");
  const float shut = player.At("Tray").x;
  player.Point(player.At("Honey Candle"));
  player.Press();
  player.Point(player.At("Tray"));
  player.Wait(0.6f);
  EXPECT_GT(player.At("Tray").x, shut + 3.9f);
  player.Point(kInTray);
  player.Release();
  player.Wait(0.5f);
  EXPECT_TRUE(player.Loose("Honey Candle").Placed());
  player.Tap("Tray");
  player.Wait(0.6f);
  EXPECT_NEAR(player.At("Tray").x, shut, 0.01f);
}

TEST(Candles, TheSconceHoldsThemStraightWhereTheirFlamesAreLevel) {
  LevelPlayer player("Candles");
  for (auto [candle, place, isStraight] : {std::tuple{"Tomato Candle", kLeft, false},
                                           {"Honey Candle", kMiddle, false},
                                           {"Lagoon Candle", kRight, true},
                                           {"Tomato Candle", {-8, 2}, false},
                                           {"Honey Candle", kLeft, true},
                                           {"Tomato Candle", kMiddle, true}}) {
    EXPECT_EQ(player.Solution(), "");
    player.Put(candle, place);
    player.Wait(0.6f);
    EXPECT_EQ(player.Loose(candle).Placed(), isStraight) << candle << " at " << place.x;
    if (place.x > 0) EXPECT_EQ(std::abs(player.Thing(candle).Rotation()) < 1, isStraight) << candle;
  }
  EXPECT_EQ(player.Solution(), "Long Evening");
}

TEST(Candles, TheCatLooksAtTheLastOne) {
  LevelPlayer player("Candles");
  auto look = [&] {
    player.Wait(2.5f);
    Surroundings around;
    player.Thing("Pupils").Get<LooksAtMissing>()->Surround(DrawOrder::Get(), around);
    return around.place.at;
  };
  player.Put("Tomato Candle", kMiddle);
  EXPECT_EQ(look(), Vec2()) << "there are two";
  player.Put("Honey Candle", kLeft);
  EXPECT_LT(look().x, -0.05f) << "it stands far to the left";
  player.Put("Lagoon Candle", kRight);
  EXPECT_LT(Length(look()), 0.001f);
}

TEST(Candles, ATouchedOneStandsInItsCupAgain) {
  LevelPlayer player("Candles");
  const Vec2 place = player.At("Tomato Candle");
  for (const Vec2 way : {Vec2{0, 0}, {0.1f, -0.15f}, {0, 0.8f}}) {
    player.Put("Tomato Candle", place + way);
    player.Wait(0.5f);
    EXPECT_NEAR(player.At("Tomato Candle").y, place.y, 0.05f);
  }
}

TEST(Candles, OneThatMakesWayStandsUprightInTheOthersCup) {
  LevelPlayer player("Candles");
  const Vec2 cup = player.At("Honey Candle");
  player.Put("Tomato Candle", kLeft);
  player.Put("Honey Candle", kLeft);
  player.Wait(1);
  EXPECT_NEAR(player.At("Tomato Candle").x, cup.x, 0.1f);
  EXPECT_NEAR(ShorterTurn(player.Thing("Tomato Candle").Rotation(), 0), 0, 0.5f);
}

TEST(Candles, TwoInTheSconceChangePlaces) {
  for (const float height : {2.2f, 2.8f, 3.3f}) {  // what leans there leans higher
    LevelPlayer player("Candles");
    player.Put("Tomato Candle", kLeft);
    player.Put("Honey Candle", kMiddle);
    player.Put("Lagoon Candle", kRight);
    player.Wait(1);
    player.Put("Tomato Candle", {4.4f, height});
    player.Wait(1);
    EXPECT_EQ(player.Solution(), "Long Evening") << height;
  }
}

TEST(Candles, SmokeRisesWhereTheFlameWasAndFades) {
  LevelPlayer player("Candles");
  player.Put("Tomato Candle", {0, -2.5f});
  Ref<SceneObject> smoke = player.Level()->LevelTransform()->Child("Smoke");
  ASSERT_TRUE(smoke);
  EXPECT_NEAR(smoke->Position().x, -7.2f, 0.1f);
  EXPECT_EQ(smoke->Rotation(), 0);
  player.Wait(2);
  EXPECT_FALSE(smoke);
}

}  // namespace
