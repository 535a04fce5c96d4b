#include <gtest/gtest.h>

#include "engine/render/WipedSprite.h"

namespace {

constexpr int kParts = WipedSprite::kAcross * WipedSprite::kAcross;

Pixels Dirt(int width, int height) { return {width, height, 0xff204060}; }

int CoverAt(const WipedSprite& picture, int x, int fromBottom) {
  const Pixels now = picture.Shown()->Read();
  return static_cast<int>(now.At(x, now.height - 1 - fromBottom) >> 24);
}

TEST(WipedSprite, LosesItsInkWhereItIsWipedAndGetsItBack) {
  const Sprite window("window", Dirt(300, 200));
  WipedSprite dirt(window);
  EXPECT_EQ(dirt.PartsWithInk(), kParts);

  dirt.Wipe({50, 40}, {250, 160}, 40);
  for (auto [x, y, cover] :
       {std::tuple{50, 40, 0}, {150, 100, 0}, {250, 160, 0}, {33, 40, 0}, {150, 140, 255}, {50, 160, 255}})
    EXPECT_EQ(CoverAt(dirt, x, y), cover) << x << ", " << y;
  const int left = dirt.PartsWithInk();
  EXPECT_NEAR(static_cast<double>(left) / kParts, 1 - (233 * 40 + 3.14 * 400) / 60000, 0.04);

  dirt.Wipe({150, 180}, {150, 180}, 30, 0.5f);  // a dab
  EXPECT_NEAR(CoverAt(dirt, 150, 180), 128, 2);
  EXPECT_EQ(dirt.PartsWithInk(), left);

  dirt.Restore();
  EXPECT_EQ(dirt.PartsWithInk(), kParts);
  EXPECT_EQ(dirt.Shown()->Read().data, window.Read().data);
  dirt.Clear();
  EXPECT_EQ(dirt.PartsWithInk(), 0);
}

TEST(WipedSprite, MayBeWipedBeyondItsEdges) {
  for (auto [width, height] : {std::pair{300, 200}, {7, 500}, {1, 1}}) {
    WipedSprite dirt(Sprite("dirt", Dirt(width, height)));
    dirt.Wipe({-1e6f, 1e5f}, {2e6f, -3e5f}, 10);
    dirt.Wipe({-900, 100}, {900, 100}, 2000);
    EXPECT_EQ(dirt.PartsWithInk(), 0) << width;
  }
}

// However fast the hand is, each stroke begins where the last one ended.
TEST(WipedSprite, LeavesNoGapBetweenStrokes) {
  WipedSprite dirt(Sprite("dirt", Dirt(400, 100)));
  for (int x = 0; x < 400; x += 100) dirt.Wipe({static_cast<float>(x), 50}, {static_cast<float>(x + 100), 50}, 30);
  for (int x = 0; x < 400; ++x) ASSERT_EQ(CoverAt(dirt, x, 50), 0) << x;
}

}  // namespace
