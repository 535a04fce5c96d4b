#include "game/flow/LevelInterface.h"
#include "game/mechanics/storage/Drawer.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kInTray{-2.3f, -2.9f};

// By its knob, until the tray is as far out as that.
Move Pull(float out) {
  return [=](LevelPlayer& player) { player.Put("Tray", {-4.1f + out, -2.95f}); };
}

const LevelSolution s_away{
    "Candles",
    "Good Night",
    {Pull(4.6f), Put("Tomato Candle", kInTray), Put("Honey Candle", kInTray), Put("Lagoon Candle", kInTray), Pull(0)}};

TEST(Candles, TheBoxStaysOpenWhileACandleSticksOut) {
  LevelPlayer player("Candles");
  Pull(2)(player);
  player.Put("Honey Candle", {-3.2f, -2.9f});
  EXPECT_FALSE(player.Loose("Honey Candle").Placed());
  Pull(0)(player);
  EXPECT_GT(player.At("Tray").x, -4.1f + 0.5f);
  Pull(4.6f)(player);
  player.Put("Honey Candle", kInTray);
  EXPECT_TRUE(player.Loose("Honey Candle").Placed());
  Pull(0)(player);
  EXPECT_NEAR(player.At("Tray").x, -4.1f, 0.01f);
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
