#include "game/levels/popcorn_thread/PopcornThread.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Thread(const char* piece, float place) {  // from above, 0 to 6
  return Put(piece, {0, 2.25f - 1.05f * place});
}

const LevelSolution s_march{"Popcorn Thread",
                            "PopcornThread_1",
                            {Thread("Berries 1", 0.8f), Thread("Berries 2", 2.8f), Thread("Berries 3", 4.8f)}};
const LevelSolution s_waltz{
    "Popcorn Thread", "PopcornThread_2", {Thread("Berries 1", -0.3f), Thread("Berries 2", 2.8f)}};

TEST(PopcornThread, IsTriedUntilTheBeatIsLost) {
  LevelPlayer player("Popcorn Thread");
  player.Wait(1.5f);  // it has tried it as it was
  const float early = player.Thing("Minute Hand").Rotation();
  Thread("Berries 1", 1)(player);
  Thread("Berries 2", 3)(player);
  float latest = early;
  player.Until(
      "it stumbles",
      [&] {
        latest = std::min(latest, player.Thing("Minute Hand").Rotation());
        return player.Loose("Popcorn 4").isMisfit;
      },
      4);
  EXPECT_NEAR(latest, early - 30, 1) << "five beats";
  EXPECT_EQ(player.Solution(), "");
  player.Wait(1);
  EXPECT_NEAR(player.Thing("Minute Hand").Rotation(), early, 0.1f);
}

TEST(PopcornThread, MayBeAnythingThatIsTheSameFromBothEnds) {
  LevelPlayer player("Popcorn Thread");
  Thread("Popcorn 1", 6.3f)(player);
  EXPECT_EQ(player.Solution(), "");
  Thread("Popcorn 2", 6.3f)(player);
  player.Until("it is a march", [&] { return player.Solution() == s_march.id; }, 2);
}

TEST(PopcornThread, RepeatsItsPattern) {
  struct Row : ShuffleablesRepeatingPattern {
    using ShuffleablesRepeatingPattern::IsInOrder;
  };
  const struct {
    const char* kinds;
    bool palindrome;
    int repeats;
    bool isInOrder;
  } cases[] = {
      {"ABABA", true, 0, true},      {"ABBABBA", true, 0, true},   {"ABBA", true, 0, false},
      {"PPBBBPP", true, 0, false},   {"ABABAB", true, 0, false},   {"ABABAB", false, 0, true},
      {"ABABABAB", false, 3, false}, {"ABABABAB", false, 2, true},
  };
  for (const auto& [kinds, palindrome, repeats, isInOrder] : cases) {
    Row row;
    row.RequirePalindrome = palindrome;
    row.MinNumRepeats = repeats;
    EXPECT_EQ(row.IsInOrder(kinds), isInOrder) << kinds << ", " << repeats;
  }
}

}  // namespace
