#include "game/levels/snow_globe/RunsAhead.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// To the right or left, by units; the globe stays where it is.
Move Turn(float way) {
  return [=](LevelPlayer& player) { player.Try("Globe", player.At("Globe") + Vec2{way, 0}); };
}

const LevelSolution s_met{"Snow Globe", "GenericLevelObjects_0", {Turn(-3), Turn(-3), Turn(-3), Turn(3)}};

TEST(SnowGlobe, TheSnowmanIsMetByTurningBackAfterAChaseEitherWay) {
  struct Case {
    std::vector<float> turns;
    bool isMet;
  };
  for (const Case& c : {Case{{3, 3, 3, -2}, true},
                        {{3, 3, 3, 3, 3}, false},           // he is always ahead
                        {{3, -3, 3, -3, 3, -3}, false},     // nobody has chased him
                        {{3, 3, 3, -0.5f, 3, -1}, false}})  // that was a mere tremble
  {
    LevelPlayer player("Snow Globe");
    for (const float way : c.turns) Turn(way)(player);
    EXPECT_EQ(player.Thing("Snowman").Get<RunsAhead>()->Placed(), c.isMet) << testing::PrintToString(c.turns);
  }
}

TEST(SnowGlobe, TheSnowmanIsAheadOfWhoeverWalksRound) {
  LevelPlayer player("Snow Globe");
  Turn(-3)(player);
  EXPECT_GT(player.At("Snowman").x, player.At("House").x + 1);
  Turn(3)(player);
  EXPECT_LT(player.At("Snowman").x, player.At("House").x - 1);
}

}  // namespace
