#include "game/answers/Answers.h"
#include "tests/levels/LevelPlayer.h"

// Whatever else they do when they are touched.
TEST(PettedCats, LeanIntoTheHand) {
  struct Case {
    const char* level;
    Vec2 back;  // from where the cat stands
  };
  for (Case c : {Case{"Eggs"}, {"Basil", {0, 2}}, {"Kitchen Calendar"}, {"Toy Train"}, {"Cactus Shelf"}}) {
    SCOPED_TRACE(c.level);
    LevelPlayer player(c.level);
    player.Click(player.At("Cat") + c.back);
    player.Wait(0.1f);
    const auto& answers = *player.Thing("Cat").Get<Answers>();
    EXPECT_TRUE(answers.IsMoving());
    EXPECT_EQ(answers.motion, Answers::Motion::Lean);
  }
}
