#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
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
  player.Wait(2);  // he has slipped
  EXPECT_LT(player.At("Snowman").x, player.At("House").x - 1);
}

TEST(SnowGlobe, ComesHomeEvenWhenTheHandTurnsOnAndOn) {
  LevelPlayer player("Snow Globe");
  Turn(-4)(player), Turn(-4)(player);
  const Vec2 globe = player.At("Globe");
  player.Point(globe - Vec2{2, 0});
  player.Press();
  for (float way = 0; way < 9; way += 0.03f) {  // five seconds
    player.Point(globe + Vec2{way - 2, 0});
    player.Frames();
  }
  player.Release();
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "GenericLevelObjects_0");
  EXPECT_EQ(player.Thing("House").Get<SpriteRenderer>()->sprite->name, "globe_house_front");
  EXPECT_NEAR(player.At("Patch").x, player.At("Met").x, 0.1f) << "he stands on his patch";
}

TEST(SnowGlobe, WhoTurnsBackTooEarlySeesHimSlip) {
  LevelPlayer player("Snow Globe");
  auto face = [&] { return player.Thing("Runner").Get<SpriteRenderer>()->sprite->name; };
  Turn(-3)(player), Turn(2.5f)(player);
  EXPECT_EQ(face(), "snowman_hatless");
  player.Wait(2);
  EXPECT_EQ(face(), "snowman");
  Turn(3)(player), Turn(3)(player);
  EXPECT_EQ(face(), "snowman_dizzy") << "now would be the time";
}

}  // namespace
