#include "game/levels/class_photo/ClassPhotoLevel.h"
#include "game/levels/class_photo/Pencils_LevelRandomizer.h"
#include "tests/LongPlay.h"
#include "tests/levels/DayPlayer.h"

namespace {

struct ClassPhoto : testing::Test, DayPlayer {
  ClassPhoto() : DayPlayer("Class Photo") {}

  void LineUp(const PencilRow::Order& order) {
    for (const int number : order) {
      Drag("Pencil " + std::to_string(number), {8, -1});
      Wait(0.5f);
    }
  }
};

// The first day on which each pair of orders comes.
TEST_F(ClassPhoto, IsTakenTwiceAndNotInTheSameOrder) {
  std::set<std::pair<int, int>> seen;
  const std::size_t kinds = HasTimeForLongPlays() && !std::getenv("SHOTS") ? 5 : 2;
  for (int seed = 0; seen.size() < kinds; ++seed) {
    ASSERT_LT(seed, 200);
    PencilRow row = Draw<Pencils_LevelRandomizer>(seed);
    const int first = static_cast<int>(row.firstSolution), second = static_cast<int>(row.secondSolution);
    if (!seen.insert(std::minmax(first, second)).second) continue;
    SCOPED_TRACE(std::to_string(seed) + ": " + std::to_string(first) + " and " + std::to_string(second));
    if (seed % 2) std::swap(row.firstOrder, row.secondOrder);
    Begin(seed);
    See("start");
    LineUp(row.firstOrder);
    Until("it is solved", [&] { return Solution() != ""; }, 3);
    Wait(3);
    See("ear");
    GoBack();
    EXPECT_EQ(Today().SolvedIds().size(), 1);

    Begin(seed);
    EXPECT_TRUE(Thing("First Photo").IsActive());
    LineUp(row.firstOrder);
    EXPECT_EQ(Solution(), "") << "of that there is a photo";
    LineUp({row.secondOrder.rbegin(), row.secondOrder.rend()});
    Until("it is solved", [&] { return Solution() != ""; }, 3);
    Wait(7);
    See("number eight");
    GoBack();
    EXPECT_TRUE(Today().IsComplete());
  }
}

}  // namespace
