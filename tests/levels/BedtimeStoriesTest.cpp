#include <map>
#include <set>

#include "engine/render/SpriteRenderer.h"
#include "game/daily/RuzirEdozData.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/bedtime_stories/BooksRandomizerData.h"
#include "game/levels/bedtime_stories/Books_LevelRandomizer.h"
#include "game/levels/bedtime_stories/BookshelfLevel.h"
#include "game/levels/bedtime_stories/RandomizeableBookObject.h"
#include "tests/LongPlay.h"
#include "tests/levels/DayPlayer.h"

namespace {

const DaySolution s_inOrder{"daily/levels/bedtime_stories", PutRowInOrder};
const LevelStep s_orders[] = {{"Bedtime Stories", 15, "image"},       {"Bedtime Stories", 21, "height"},
                              {"Bedtime Stories", 9, "height_pairs"}, {"Bedtime Stories", 30, "width"},
                              {"Bedtime Stories", 28, "width_pairs"}, {"Bedtime Stories", 2, "colour"},
                              {"Bedtime Stories", 23, "symbol"}};

using Order = Bookshelf::Order;
using enum RandomizedBookSolutionType;

struct BedtimeStories : testing::Test, DayPlayer {
  BedtimeStories() : DayPlayer("Bedtime Stories") {}

  BookshelfLevel& Shelf() { return *Level()->LevelTransform()->Get<BookshelfLevel>(); }

  // Book by book from the left. The others make room.
  void Arrange(const Order& order) {
    for (const int number : order) {
      const std::string book = "Book " + std::to_string(number);
      Drag(book, {8.8f, At(book).y + 0.5f});
      Wait(0.5f);
    }
  }
  // The pairs around the last one.
  static Order Inwards(const Order& pairs) {
    Order row(pairs.size());
    for (std::size_t i = 0; i < pairs.size(); ++i) row[i % 2 ? row.size() - 1 - i / 2 : i / 2] = pairs[i];
    return row;
  }
  void Solve(const Bookshelf::Solution& solution) {
    Arrange(solution.IsSymmetric() ? Inwards(solution.order) : solution.order);
  }
  std::string Name(const Bookshelf::Solution& solution) {
    return testing::PrintToString(static_cast<int>(solution.type));
  }
};

// What the player sees of an order, from its first book to its last.
bool IsGraded(const Bookshelf& shelf, const Bookshelf::Solution& solution) {
  float leftEdge = 0;
  for (std::size_t i = 0; i < solution.order.size(); ++i) {
    const Bookshelf::Book& book = shelf.books[solution.order[i]];
    const Bookshelf::Book& last = i ? shelf.books[solution.order[i - 1]] : book;
    const bool isTwin = solution.IsSymmetric() && i % 2;
    const float higher = book.height - last.height, wider = book.width - last.width;
    auto rises = [&](float by) { return i == 0 || (isTwin ? by == 0 : by > 0.1f); };
    int count = 0;
    for (const Bookshelf::Symbol& symbol : book.symbols) count += symbol.sprite->name.back() - '0';
    bool isRight = false;
    switch (solution.type) {
      case HEIGHT:
      case HEIGHT_SYMMETRIC: isRight = rises(higher); break;
      case WIDTH:
      case WIDTH_SYMMETRIC: isRight = rises(wider); break;
      case COLOUR: isRight = Bookshelf::ShareColour(book, last) && book.body != book.print; break;
      case SYMBOL: isRight = count == static_cast<int>(i) + 1; break;
      case IMAGE: isRight = book.leftEdge == leftEdge && leftEdge + 0.4f < shelf.picture->Units().x; break;
    }
    if (!isRight) return false;
    leftEdge += book.width;
  }
  return true;
}

TEST_F(BedtimeStories, HaveTwoOrdersThatCanBeSeenAndBeginInNeither) {
  std::map<RandomizedBookSolutionType, int> times;
  for (int seed = 0; seed < 1500; ++seed) {
    const Bookshelf shelf = Draw<Books_LevelRandomizer>(seed);
    float width = 0;
    for (const Bookshelf::Book& book : shelf.books) {
      width += book.width + 0.1f;
      const std::vector<Bookshelf::Symbol>& seals = book.symbols;
      if (seals.size() != 2) continue;
      EXPECT_GT(seals[0].y - seals[1].y, seals[0].sprite->Units().y) << "they overlap on " << seed;
    }
    EXPECT_LT(width, 15.9f) << seed;
    for (const Bookshelf::Solution* solution : {&shelf.first, &shelf.second}) {
      ++times[solution->type];
      EXPECT_TRUE(IsGraded(shelf, *solution)) << seed << ": " << Name(*solution);
      EXPECT_TRUE(shelf.IsSolved(*solution, solution->IsSymmetric() ? Inwards(solution->order) : solution->order))
          << seed;
      EXPECT_FALSE(shelf.IsSolved(*solution, shelf.start)) << seed;
    }
  }
  EXPECT_EQ(times.size(), 7);
}

// Saved days hold a seed.
TEST_F(BedtimeStories, AreTheSameForeverForASeed) {
  auto describe = [&](int seed) {
    const Bookshelf shelf = Draw<Books_LevelRandomizer>(seed);
    return Name(shelf.first) + Name(shelf.second) + testing::PrintToString(shelf.second.order) +
           testing::PrintToString(shelf.start);
  };
  EXPECT_EQ(describe(1), "40{ 5, 3, 0, 4, 1, 2, 6 }{ 1, 3, 5, 4, 2, 0, 6 }");
  EXPECT_EQ(describe(20261225), "03{ 6, 3, 1, 2, 4, 0, 5, 7 }{ 6, 5, 1, 0, 2, 4, 3, 7 }");
}

TEST_F(BedtimeStories, ShowByNightWhatElseThereIsWhenTheLampIsTouched) {
  Begin(7);
  const auto& book = *Shelf().Books.front()->bookSprite;
  const Asset<Sprite> red = book.sprite;
  Click(At("Lamp") - Vec2(0, 0.9f));
  Wait(0.3f);
  EXPECT_TRUE(Shelf().IsNight());
  EXPECT_NE(book.sprite, red);
  Wait(2);
  EXPECT_FALSE(Shelf().IsNight());
  EXPECT_EQ(book.sprite, red);
  EXPECT_EQ(Solution(), "");
}

TEST_F(BedtimeStories, PairsMayAlsoStandAsStairs) {
  int seed = 0;
  while (!Draw<Books_LevelRandomizer>(seed).IsSymmetric()) ++seed;
  const Bookshelf shelf = Draw<Books_LevelRandomizer>(seed);
  const Bookshelf::Solution &pairs = shelf.first.IsSymmetric() ? shelf.first : shelf.second,
                            &other = shelf.first.IsSymmetric() ? shelf.second : shelf.first;
  Order stairs(pairs.order.rbegin(), pairs.order.rend());
  std::swap(stairs.back(), stairs[stairs.size() - 2]);
  Begin(seed);
  Arrange(stairs);
  Until("the lamp is out", [&] { return Shelf().IsNight(); }, 3);
  Wait(5);
  EXPECT_TRUE(Thing("Sleeping Cat").IsActive());
  GoBack();

  Begin(seed);
  Solve(pairs);
  Until("it is solved", [&] { return Solution() != ""; }, 3);
  GoBack();
  EXPECT_EQ(Today().SolvedIds().size(), 1) << "it is the same story";

  Begin(seed);
  Solve(other);
  Until("it is solved", [&] { return Solution() != ""; }, 3);
  GoBack();
  EXPECT_TRUE(Today().IsComplete());
}

// The first evening on which each form comes with each print.
TEST_F(BedtimeStories, CanBeToldByWhatTheyLookLikeAndByWhatIsOnThem) {
  std::set<std::pair<int, int>> seen;
  const std::size_t kinds = HasTimeForLongPlays() && !std::getenv("SHOTS") ? 11 : 3;
  for (int seed = 0; seen.size() < kinds; ++seed) {
    ASSERT_LT(seed, 200);
    const Bookshelf shelf = Draw<Books_LevelRandomizer>(seed);
    if (!seen.insert(std::minmax(static_cast<int>(shelf.first.type), static_cast<int>(shelf.second.type))).second)
      continue;
    SCOPED_TRACE(std::to_string(seed) + ": " + Name(shelf.first) + " and " + Name(shelf.second));
    Begin(seed);
    EXPECT_FALSE(Shelf().IsNight());
    See("evening");
    Solve(seed % 2 ? shelf.first : shelf.second);
    Until("the lamp is out", [&] { return Shelf().IsNight(); }, 3);
    Wait(3);
    See("lamp out");
    GoBack();
    EXPECT_EQ(Today().SolvedIds().size(), 1);
    EXPECT_FALSE(Today().IsComplete());

    Begin(seed);
    EXPECT_TRUE(Shelf().IsNight());
    Solve(seed % 2 ? shelf.first : shelf.second);
    Until("it is told again", [&] { return Solution() != ""; }, 3);
    Wait(3);
    See("once more");
    GoBack();
    EXPECT_EQ(Today().SolvedIds().size(), 1);

    Begin(seed);
    Solve(seed % 2 ? shelf.second : shelf.first);
    Until("it is solved", [&] { return Solution() != ""; }, 3);
    See("second");
    Wait(9);
    See("dream");
    GoBack();
    EXPECT_TRUE(Today().IsComplete());
  }
}

}  // namespace
