#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/popcorn_thread/PopcornThread.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Thread(const char* piece, float place) {  // from above, 0 to 8
  return [=](LevelPlayer& player) {
    player.Wait(0.4f);  // the others have made room
    player.Put(piece, {0, 2.36f - 0.84f * place});
  };
}

const LevelSolution s_march{"Popcorn Thread",  // the same from both ends
                            "PopcornThread_1",
                            {Thread("Berries 2", 3.8f), Thread("Orange 2", 5.8f), Thread("Popcorn 4", 8.3f)}};
const LevelSolution s_waltz{
    "Popcorn Thread",  // one figure, and again
    "PopcornThread_2",
    {Thread("Popcorn 1", 1.2f), Thread("Orange 1", 3.2f), Thread("Berries 2", 3.6f), Thread("Orange 2", 6.6f)}};

TEST(PopcornThread, IsTriedUntilTheBeatIsLost) {
  LevelPlayer player("Popcorn Thread");
  player.Wait(2.5f);  // it has tried it as it was
  const float early = player.Thing("Minute Hand").Rotation();
  Thread("Berries 2", 3.8f)(player);
  float latest = early;
  player.Until(
      "it stumbles",
      [&] {
        latest = std::min(latest, player.Thing("Minute Hand").Rotation());
        return player.Loose("Popcorn 4").isMisfit;
      },
      4);
  EXPECT_NEAR(latest, early - 36, 1) << "six beats";
  EXPECT_EQ(player.Solution(), "");
  player.Wait(1);
  EXPECT_NEAR(player.Thing("Minute Hand").Rotation(), early, 0.1f);
  player.Until("it tries again", [&] { return player.Thing("Minute Hand").Rotation() < early - 20; }, 9);
}

TEST(PopcornThread, SortedByKindItBoresTheDancers) {
  LevelPlayer player("Popcorn Thread");
  for (const Move& move : {Thread("Popcorn 1", 2.2f), Thread("Berries 1", 5.2f), Thread("Orange 1", 8.3f)})
    move(player);
  player.Until("they doze", [&] { return player.Thing("Gentleman").Child("Yawn")->IsActive(); }, 3);
  EXPECT_TRUE(player.Loose("Popcorn 3").isMisfit) << "the third one alike";
  EXPECT_EQ(player.Solution(), "");
}

TEST(PopcornThread, OutOfTimeItMakesTheGentlemanLongForATune) {
  LevelPlayer player("Popcorn Thread");
  const auto thinks = [&] { return player.Thing("Thought of a Tune").Child("Bubble")->LocalScale().x > 0.5f; };
  for (const Move& move : {Thread("Popcorn 2", 0), Thread("Popcorn 3", 0), Thread("Popcorn 4", 0)}) move(player);
  player.Until("he thinks of it", thinks);
  s_march.moves[0](player);
  player.Until("he dances on", [&] { return !thinks(); }, 1);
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
