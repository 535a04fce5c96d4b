#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/popcorn_thread/PopcornThread.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Thread(const char* piece, int place) {  // from the left, 0 to 11
  return [=](LevelPlayer& player) {
    player.Wait(0.4f);  // the others have made room
    player.Put(piece, {-5.94f + 1.08f * static_cast<float>(place), -2.5f});
  };
}

const LevelSolution s_inAPattern{
    "Popcorn Thread", "PopcornThread_1", {Thread("Berries 1", 1), Thread("Berries 2", 4), Thread("Berries 4", 10)}};

TEST(PopcornThread, TheyGoTowardsEachOtherAsLongAsItCanBecomeAPattern) {
  LevelPlayer player("Popcorn Thread");
  const float home = player.At("Gentleman").x, early = player.Thing("Minute Hand").Rotation();
  player.Until("a third popcorn is too much", [&] { return player.Loose("Popcorn 3").isMisfit; }, 5);
  EXPECT_TRUE(player.Loose("Popcorn 6").isMisfit) << "from the other end";
  EXPECT_NEAR(player.Thing("Minute Hand").Rotation(), early - 12, 1) << "after two pairs";
  EXPECT_NEAR(player.At("Gentleman").x, player.At("Popcorn 3").x, 0.1f);
  EXPECT_NEAR(player.At("Lady").x, player.At("Popcorn 6").x, 0.1f);
  player.Until("he goes home", [&] { return player.At("Gentleman").x == home; }, 4);
  player.Wait(0.5f);
  EXPECT_NEAR(player.Thing("Minute Hand").Rotation(), early, 1);
  player.Click(player.At("Lady") + Vec2{0, 1});
  player.Until("they try again", [&] { return player.At("Lady").x < -home - 2; }, 2);
  s_inAPattern.moves[0](player);
  EXPECT_FALSE(player.Loose("Popcorn 3").isMisfit);
}

TEST(PopcornThread, APatternThatIsNotTheSameFromBothEndsMakesHerThinkOfWhatHeHas) {
  LevelPlayer player("Popcorn Thread");
  const auto thinks = [&] { return player.Thing("Thought").Child("Bubble")->LocalScale().x > 0.5f; };
  for (const Move& move :
       {Thread("Berries 1", 0), Thread("Berries 2", 3), Thread("Berries 3", 6), Thread("Berries 4", 9)})
    move(player);
  player.Until("they quarrel", [&] { return player.Loose("Berries 1").isMisfit; }, 4);
  player.Until("she does", thinks);
  EXPECT_EQ(player.Thing("Wish").Get<SpriteRenderer>()->sprite->name, "berries");
  EXPECT_EQ(player.Solution(), "");
  Thread("Popcorn 8", 0)(player);
  player.Until("one popcorn from her end to his is enough", [&] { return player.Solution() == s_inAPattern.id; }, 2);
}

TEST(PopcornThread, AtTheSecondRefusalSheThinksOfWhatIsMissed) {
  LevelPlayer player("Popcorn Thread");
  const auto thinks = [&] { return player.Thing("Thought").Child("Bubble")->LocalScale().x > 0.9f; };
  Thread("Popcorn 5", 8)(player);
  player.Until("four of each are no pattern", [&] { return player.Loose("Popcorn 3").isMisfit; }, 4);
  player.Wait(0.5f);
  EXPECT_FALSE(thinks());
  player.Until("nor when they try again", thinks, 8);
  EXPECT_EQ(player.Thing("Wish").Get<SpriteRenderer>()->sprite->name, "berries");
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
