#include <array>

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
    EXPECT_EQ(Solution(), "") << "that one has been told";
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
