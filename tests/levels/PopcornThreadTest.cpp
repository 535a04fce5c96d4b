#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/popcorn_thread/PopcornThread.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Thread(const char* piece, int place) {  // from the left, 0 to 8
  return [=](LevelPlayer& player) {
    player.Wait(0.4f);  // the others have made room
    player.Put(piece, {-5.52f + 1.38f * static_cast<float>(place), -2.5f});
  };
}

const LevelSolution s_sameFromBothEnds{
    "Popcorn Thread", "PopcornThread_1", {Thread("Star", 4), Thread("Berries 2", 3), Thread("Heart 2", 7)}};
const LevelSolution s_sameTwice{"Popcorn Thread", "PopcornThread_2", {Thread("Popcorn 1", 3), Thread("Berries 1", 3)}};

TEST(PopcornThread, TheyGoTowardsEachOtherUntilTheyDontGetTheSame) {
  LevelPlayer player("Popcorn Thread");
  const float home = player.At("Gentleman").x, early = player.Thing("Minute Hand").Rotation();
  player.Until("she envies him the star", [&] { return player.Loose("Star").isMisfit; }, 4);
  EXPECT_TRUE(player.Loose("Berries 2").isMisfit);
  EXPECT_NEAR(player.Thing("Minute Hand").Rotation(), early - 6, 1) << "after one pair";
  EXPECT_NEAR(player.At("Gentleman").x, player.At("Star").x, 0.1f);
  EXPECT_NEAR(player.At("Lady").x, player.At("Berries 2").x, 0.1f);
  player.Until("he goes home", [&] { return player.At("Gentleman").x == home; }, 4);
  player.Wait(0.5f);
  EXPECT_NEAR(player.Thing("Minute Hand").Rotation(), early, 1);
  player.Click(player.At("Lady") + Vec2{0, 1});
  player.Until("they try again", [&] { return player.At("Lady").x < -home - 3; }, 2);
  s_sameFromBothEnds.moves[0](player);
  EXPECT_FALSE(player.Loose("Berries 2").isMisfit);
}

TEST(PopcornThread, PairsSideBySideMakeOneThinkOfWhatTheOtherHas) {
  LevelPlayer player("Popcorn Thread");
  const auto thinks = [&] { return player.Thing("Thought").Child("Bubble")->LocalScale().x > 0.5f; };
  for (const Move& move : {Thread("Popcorn 2", 0), Thread("Heart 2", 3), Thread("Orange 2", 5)}) move(player);
  player.Until("she does", thinks);
  EXPECT_EQ(player.Thing("Wish").Get<SpriteRenderer>()->sprite->name, "popcorn_2");
  EXPECT_EQ(player.Solution(), "");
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
