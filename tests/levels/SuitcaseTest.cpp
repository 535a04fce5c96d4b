#include "game/mechanics/grids/GridObject.h"
#include "game/mechanics/grids/GridPuzzleGenerator.h"
#include "tests/levels/Thoughts.h"

namespace {

// The middle of so many cells, of which that is the lower left one.
constexpr Vec2 Cells(int x, int y, int columns, int rows) {
  return Vec2{-7.9f, -4} + Vec2{x + columns / 2.0f, y + rows / 2.0f} * 1.4f;
}

const Move s_takeOutCat = Put("Cat", {7.3f, -3.2f});

// Once the case has come into the middle, its lid is pulled down.
const Move s_shut = [](LevelPlayer& player) {
  player.Until("the lid asks", [&] { return player.Thing("Lid Edge").IsActive(); }, 4);
  player.Put("Lid Edge", {0, -3});
};

// The corner that is left for the cat: above or below, on either side.
struct Corner {
  Vec2 coat, trousers, umbrella, book, socks, cat;
};
const Corner s_corners[] = {
    {Cells(0, 0, 3, 2), Cells(0, 2, 3, 2), Cells(3, 0, 1, 4), Cells(5, 0, 1, 2), Cells(4, 3, 2, 1), Cells(4, 0, 2, 3)},
    {Cells(0, 0, 3, 2), Cells(0, 2, 3, 2), Cells(3, 0, 1, 4), Cells(4, 0, 1, 2), Cells(4, 3, 2, 1), Cells(4, 0, 2, 3)},
    {Cells(0, 0, 3, 2), Cells(0, 2, 3, 2), Cells(3, 0, 1, 4), Cells(5, 2, 1, 2), Cells(4, 0, 2, 1), Cells(4, 1, 2, 3)},
    {Cells(0, 0, 3, 2), Cells(0, 2, 3, 2), Cells(3, 0, 1, 4), Cells(4, 2, 1, 2), Cells(4, 0, 2, 1), Cells(4, 1, 2, 3)},
};

std::vector<Move> Pack(const Corner& corner) {
  return {s_takeOutCat,
          Put("Coat", corner.coat),
          Put("Trousers", corner.trousers),
          Put("Umbrella", corner.umbrella),
          Put("Book", corner.book),
          Put("Socks", corner.socks),
          Put("Cat", corner.cat),
          s_shut};
}
const LevelSolution s_packed{"Suitcase", "GridPuzzle_0", Pack(s_corners[0]), 1};

TEST(Suitcase, LeavesTheCatAnyCorner) {
  for (const Corner& corner : s_corners) {
    LevelPlayer player("Suitcase");
    for (const Move& move : Pack(corner)) move(player);
    player.Until("the end", [&] { return !player.Solution().empty(); });
  }
}

TEST(Suitcase, TheTailLooksOutWhereTheCatLies) {
  const Corner left{Cells(3, 0, 3, 2), Cells(3, 2, 3, 2), Cells(2, 0, 1, 4),
                    Cells(1, 0, 1, 2), Cells(0, 3, 2, 1), Cells(0, 0, 2, 3)};
  for (const auto& [corner, isLeft] : {std::pair{left, true}, {s_corners[0], false}}) {
    LevelPlayer player("Suitcase");
    for (const Move& move : Pack(corner)) move(player);
    player.Until("the end", [&] { return player.Thing("Forgotten").IsActive(); });
    EXPECT_EQ(player.At("Forgotten").x < player.At("Case").x, isLeft);
  }
}

TEST(Suitcase, TheCatPoursInOverAnyPartOfItsCorner) {
  for (const Vec2 part : {Cells(4, 0, 1, 1), Cells(4, 1, 1, 1), Cells(4, 2, 1, 1), Cells(5, 2, 1, 1)}) {
    LevelPlayer player("Suitcase");
    std::vector<Move> moves = Pack(s_corners[0]);
    moves.resize(moves.size() - 2);
    for (const Move& move : moves) move(player);
    player.Try("Cat", part);
    player.Until("it is in", [&] { return player.Thing("Cat").Get<GridObject>()->Placed(); }, 2);
    s_shut(player);
    player.Until("the end", [&] { return !player.Solution().empty(); });
  }
}

struct SuitcaseInPlay : testing::Test, LevelPlayer {
  SuitcaseInPlay() : LevelPlayer("Suitcase") {}
  GridObject& cat = *Thing("Cat").Get<GridObject>();
};

TEST_F(SuitcaseInPlay, NobodyThinksOfPackingOnceOnlyTheLidIsLeft) {
  std::vector<Move> moves = Pack(s_corners[0]);
  moves.pop_back();
  for (const Move& move : moves) move(*this);
  for (int i = 0; i < 20; ++i) {
    Wait(0.5f);
    EXPECT_FALSE(SomebodyThinks(*this));
  }
}

TEST_F(SuitcaseInPlay, TheCatDoesNotFitIntoSeveralGaps) {
  s_takeOutCat(*this);
  Put("Coat", Cells(0, 0, 3, 2));
  Put("Trousers", Cells(0, 2, 3, 2));
  Put("Umbrella", Cells(3, 0, 1, 4));
  Put("Book", Cells(4, 2, 1, 2));
  Put("Socks", Cells(4, 1, 2, 1));
  const Vec2 lay = At("Cat");
  Try("Cat", Cells(4, 1, 2, 3));
  Wait(1);
  EXPECT_LT(Length(At("Cat") - lay), 0.1f) << "it goes back";
  EXPECT_EQ(Solution(), "");
}

TEST_F(SuitcaseInPlay, NothingGoesWhereSomethingLies) {
  const Vec2 onTheRug = At("Coat");
  Try("Coat", {-3.7f, -1.2f});
  Wait(0.5f);
  EXPECT_LT(Length(At("Coat") - onTheRug), 0.01f) << "the cat lies there";
  EXPECT_GT(std::abs(SignedAngle(Thing("Coat").Rotation())), 4);
}

TEST_F(SuitcaseInPlay, NothingBuriesTwoOthers) {
  s_takeOutCat(*this);
  Put("Trousers", Cells(0, 0, 3, 2));
  const Vec2 book = At("Book"), socks = At("Socks");
  Try("Trousers", Lerp(book, socks, 0.5f));
  Wait(1);
  EXPECT_TRUE(Thing("Trousers").Get<GridObject>()->InsideCell()) << "they go back";
  EXPECT_EQ(At("Book"), book);
  EXPECT_EQ(At("Socks"), socks);
}

TEST_F(SuitcaseInPlay, TheLidTakesNothingAndShowsThatItShuts) {
  const Vec2 lay = At("Socks");
  Try("Socks", {-5, 3});
  Until("it comes down", [&] { return Thing("Hinge").LocalScale().y < 0.5f; }, 2);
  Wait(1.5f);
  EXPECT_EQ(Thing("Hinge").LocalScale().y, 1);
  EXPECT_LT(Length(At("Socks") - lay), 0.1f);
}

TEST_F(SuitcaseInPlay, LeftOutTheCatThinksOfItsOtherShape) {
  const std::vector<Move> packed = Pack(s_corners[0]);
  for (std::size_t i = 0; i + 2 < packed.size(); ++i) packed[i](*this);
  Until("it thinks", [&] { return Thing("Could Pour In").Child("Bubble")->LocalScale().y > 0.5f; });
}

TEST_F(SuitcaseInPlay, TakenWhileItMakesItselfThinTheCatIsRoundAgain) {
  const std::vector<Move> packed = Pack(s_corners[0]);
  for (std::size_t i = 0; i + 2 < packed.size(); ++i) packed[i](*this);
  Until("it is thin", [&] { return Thing("Cat").LocalScale().x < 0.7f; });
  Point(At("Cat"));
  Press();
  Wait(0.3f);
  EXPECT_EQ(Thing("Cat").LocalScale().x, Thing("Cat").LocalScale().y);
  Release();
}

TEST_F(SuitcaseInPlay, TheLidIsShutOnceTheHandHasComeAcrossWhereverItTookIt) {
  std::vector<Move> moves = Pack(s_corners[0]);
  moves.pop_back();
  for (const Move& move : moves) move(*this);
  Until("the lid asks", [&] { return Thing("Lid Edge").IsActive(); }, 4);
  const float hinge = At("Hinge").y;
  for (const float taken : {4.0f, 2.5f, 1.4f}) {
    Point({0, hinge + taken});
    Press();
    Point({0, hinge - taken});
    Wait(0.2f);
    EXPECT_GT(Thing("Outside").LocalScale().y, 0.9f) << taken;
    Point({0, hinge + taken});
    Wait(0.2f);
    Release();
    Wait(1);
  }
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
