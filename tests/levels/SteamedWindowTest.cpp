#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/CleanableSurface.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// From the sill to the top, again and again.
Move Wipe(float middle) {
  return [=](LevelPlayer& player) {
    for (float x : {-1.4f, 0.0f, 1.4f})
      for (float y : {-2.3f, 3.3f}) player.Try("Mitten", {middle + x, y});
  };
}

const LevelSolution s_clear{"Steamed Window", "CleanablesController_0", {Wipe(-2.32f), Wipe(2.32f), Tap("Handle")}};

TEST(SteamedWindow, ABareFingerDrawsOnIt) {
  LevelPlayer player("Steamed Window");
  auto& steam = *player.Thing("Steam on the Cat").Get<CleanableSurface>();
  auto isSteamedAt = [&](Vec2 at) {
    const Pixels now = steam.SpriteRenderer->sprite->Read();
    const Vec2 pixel = steam.PixelAt(at);
    return now.At(static_cast<int>(pixel.x), now.height - 1 - static_cast<int>(pixel.y)) >> 24 > 128;
  };
  player.Point({1, -2});
  player.Press();
  player.Point({3.6f, -2});
  player.Release();
  player.Point({3.6f, -1});
  EXPECT_FALSE(isSteamedAt({2.3f, -2}));
  EXPECT_TRUE(isSteamedAt({2.3f, -1.7f}) && isSteamedAt({3.6f, -1.3f}));
}

TEST(SteamedWindow, TheCatKnocksWhenOnlyItsOwnPaneIsClear) {
  LevelPlayer player("Steamed Window");
  Wipe(2.32f)(player);
  EXPECT_EQ(player.Solution(), "");
  player.Until("it knocks", [&] { return player.Thing("Paw").IsActive(); }, 6);
}

}  // namespace
