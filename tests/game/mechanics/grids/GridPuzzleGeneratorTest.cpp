#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "game/mechanics/grids/GridPuzzleGenerator.h"
#include "game/mechanics/grids/GridPuzzleGraphicSet.h"

using namespace GridPuzzleGenerator;

namespace {

TEST(GridPuzzleGenerator, CutsOffNothingNarrowerThanTwoCells) {
  EXPECT_EQ(DivideRect({0, 0, 2, 1}, true, 1), (std::vector<CellRect>{{0, 0, 2, 1}}));
  EXPECT_EQ(DivideRect({1, 0, 4, 2}, true, 1), (std::vector<CellRect>{{1, 0, 1, 2}, {2, 0, 3, 2}}));
  EXPECT_EQ(DivideRect({0, 1, 3, 4}, false, 2), (std::vector<CellRect>{{0, 1, 3, 2}, {0, 3, 3, 2}}));
}

TEST(GridPuzzleGenerator, GivesUpOnWhatCantBeCut) {
  EXPECT_EQ(BasicRecursiveSubdivision(TheRandom, {1, 1, 1, 1}, 2, 4, 0, 9), (std::vector<CellRect>{{0, 0, 1, 1}}));
}

Asset<Sprite> Named(const char* name) { return std::make_shared<Sprite>(name, Pixels()); }

TEST(GridPuzzleGraphicSet, KnowsASizeByItsName) {
  LogCatcher log;
  GridPuzzleGraphicSet set;
  for (const char* name : {"1x1-cup", "2x1-tray", "1x1-mug", "jar", "1x-lid", "99999999999x1-rail"})
    set.graphics.push_back({Named(name)});  // as content does
  auto namesOf = [&](Vec2Int size) {
    std::string names;
    for (const Asset<Sprite>& sprite : set.GetSpritesForSize(size)) names += sprite->name + " ";
    return names;
  };
  EXPECT_EQ(namesOf({1, 1}), "1x1-cup 1x1-mug ");
  EXPECT_EQ(namesOf({2, 1}), "2x1-tray ");
  EXPECT_EQ(namesOf({1, 2}), "");
  EXPECT_EQ(namesOf({0, 0}), "jar 1x-lid 99999999999x1-rail ");
  EXPECT_EQ(log.warnings.size(), 3);
  set.SetSprites({Named("1x2-vase")}, 4);
  EXPECT_EQ(namesOf({1, 2}), "1x2-vase ");
  EXPECT_EQ(namesOf({1, 1}), "");
}

}  // namespace
