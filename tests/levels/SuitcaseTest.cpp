#include "game/mechanics/grids/GridPuzzleGenerator.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_packed{
    "Suitcase",
    "GridPuzzle_0",
    {Put("Cat", {-6.5f, -2.6f}), Put("Jumper", {-3.7f, -2.6f}), Put("Umbrella", {-1.6f, -1.9f}),
     Put("Towel", {-0.2f, -1.9f}), Put("Coat", {-5.8f, 0.2f}), Put("Book", {-3, 0.2f}), Put("Socks", {-0.9f, 0.9f})}};

struct Suitcase : testing::Test, LevelPlayer {
  Suitcase() : LevelPlayer("Suitcase") {}
};

TEST_F(Suitcase, KeepsTheCat) {
  Put("Cat", {6, 3});
  EXPECT_EQ(At("Cat"), Vec2(-0.9f, 0.2f)) << "as near as it can get";
}

TEST_F(Suitcase, TakesNothingWhereSomethingLies) {
  const Vec2 onTheRug = At("Coat");
  Try("Coat", {-3.7f, -1.2f});
  Wait(0.5f);
  EXPECT_LT(Length(At("Coat") - onTheRug), 0.01f) << "the cat lies there";
  EXPECT_GT(std::abs(SignedAngle(Thing("Coat").Rotation())), 4);
  Put("Cat", {-6.5f, -2.6f});
  Put("Coat", {-5.8f, 0.2f});
  const Vec2 inTheCase = At("Coat");
  Put("Jumper", {-0.9f, -2.6f});
  Try("Coat", At("Jumper"));
  Wait(0.5f);
  EXPECT_LT(Length(At("Coat") - inTheCase), 0.01f);
}

// Such a case can also be packed by chance: it is cut into things, so they fit into it again.
TEST(SuitcaseContents, AlwaysFitTheirCase) {
  const GridPuzzleData size{8.4f, 5.6f, 6, 4};
  for (int seed = 0; seed < 10'000; ++seed) {
    Random random(seed);
    const auto things = GridPuzzleGenerator::BasicRecursiveSubdivision(random, size, 6, 9, 0.3f, 3.1f);
    ASSERT_GE(things.size(), 6) << "seed " << seed;
    std::vector<int> covered(24);
    for (const auto& [x, y, width, height] : things)
      for (int cell = 0; cell < width * height; ++cell) {
        ASSERT_TRUE(x >= 0 && x + width <= 6 && y >= 0 && y + height <= 4) << "seed " << seed;
        ++covered[x + cell % width + (y + cell / width) * 6];
      }
    ASSERT_EQ(covered, std::vector(24, 1)) << "seed " << seed;
  }
}

}  // namespace
