#include "game/audio/SoundFX.h"
#include "game/mechanics/storage/AnimScrubObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kOpen{-5.2f, -0.6f}, kShut{-1, -0.6f}, kDown{2.6f, -2}, kHalfWay{2.6f, 1};

const LevelSolution s_solution{"Nap", "AnimScrubbables_0", {Put("Tassel", kOpen), Put("Ring", kDown)}};

TEST(Nap, InTheDarkTheCatStaysAwake) {
  LevelPlayer player("Nap");
  player.Put("Tassel", kShut);
  player.Put("Ring", kDown);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "");
  EXPECT_FALSE(player.Thing("Lids").IsActive());
  player.Put("Tassel", kOpen);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "AnimScrubbables_0");
  EXPECT_TRUE(player.Thing("Lids").IsActive());
}

TEST(Nap, LetGoTooEarlyTheBlindRattlesUp) {
  LevelPlayer player("Nap");
  const float up = player.At("Ring").y;
  auto rattles = [] { return SoundFX::Instance()->object().Child("blind_up") != nullptr; };
  player.Drag("Ring", kDown);
  player.Frames(2);
  EXPECT_FALSE(rattles()) << "it stays down";
  player.Drag("Ring", kHalfWay);
  player.Frames(2);
  EXPECT_TRUE(rattles());
  player.Wait(1.5f);
  EXPECT_NEAR(player.At("Ring").y, up, 0.01f);
  player.Drag("Hem", kHalfWay);
  EXPECT_LT(player.At("Ring").y, up - 0.5f) << "it may also be taken by its hem";
}

}  // namespace
