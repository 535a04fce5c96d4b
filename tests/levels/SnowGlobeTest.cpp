#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/input/GameCursor.h"
#include "game/levels/snow_globe/RunsAhead.h"
#include "game/mechanics/sliding/PanObjectBase.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

// To the right or left, by units; the globe stays where it is.
Move Turn(float way) {
  return [=](LevelPlayer& player) { player.Try("Globe", player.At("Globe") + Vec2{way, 0}); };
}

std::string Face(LevelPlayer& player) { return player.Thing("Runner").Get<SpriteRenderer>()->sprite->name; }

// Turned to the left, he is ahead on the right.
Move ChaseOntoIce(float way) {
  return [=](LevelPlayer& player) {
    for (int tries = 0; Face(player) != "snowman_skids" && tries < 20; ++tries) {
      Turn(way)(player);
      player.Wait(0.1f);
    }
    player.Wait(2);  // the globe has swung back
  };
}

const LevelSolution s_met{"Snow Globe", "GenericLevelObjects_0", {Turn(-3), ChaseOntoIce(-1), Turn(3)}, 1};

const LevelStep s_back{"Snow Globe", "back", s_met.moves, 0.4f};  // and what comes of it

TEST(SnowGlobe, TheSnowmanIsMetByTurningBackWhileHeIsOnIce) {
  struct Case {
    std::vector<Move> turns;
    bool isMet;
  };
  for (const Case& c : {Case{{Turn(-3), ChaseOntoIce(-1), Turn(2)}, true},
                        {{Turn(3), ChaseOntoIce(1), Turn(-2)}, true},
                        {{Turn(-3), ChaseOntoIce(-1), Turn(-3), Turn(2)}, true},  // he doesn't get off it
                        {{Turn(-3), ChaseOntoIce(-1), Turn(-3), Turn(-3), Turn(-3), Turn(-3)}, false},
                        {{Turn(-3), ChaseOntoIce(-1), Turn(1.4f)}, false},                     // he only comes nearer
                        {{Turn(-3), ChaseOntoIce(-1), Turn(-3), Turn(-3), Turn(1.4f)}, true},  // than before
                        {{Turn(-3), ChaseOntoIce(-1), Turn(-1), Turn(-1), Turn(-1), Turn(0.9f)}, false},
                        {{Turn(-4), Turn(-4), Turn(-4)}, false},                     // he is always ahead
                        {{Turn(-3), Turn(3), Turn(-3), Turn(3), Turn(-3)}, false}})  // and quick to turn on snow
  {
    LevelPlayer player("Snow Globe");
    for (const Move& turn : c.turns) turn(player);
    EXPECT_EQ(player.Thing("Snowman").Get<RunsAhead>()->Placed(), c.isMet);
  }
}

TEST(SnowGlobe, TheSnowmanIsAheadOfWhoeverWalksRoundAndSkidsOnIce) {
  LevelPlayer player("Snow Globe");
  Turn(-3)(player);
  EXPECT_GT(player.At("Snowman").x, player.At("House").x + 1);
  Turn(3)(player);
  player.Wait(1);
  EXPECT_LT(player.At("Snowman").x, player.At("House").x - 1);
  EXPECT_EQ(Face(player), "snowman");
  ChaseOntoIce(1)(player);
  player.Wait(1);
  EXPECT_EQ(Face(player), "snowman_skids") << "now is the time, as long as one likes";
  const float stands = player.At("Snowman").x;
  for (int i = 0; i < 2; ++i) {
    player.Until("he slides towards us", [&] { return player.At("Snowman").x > stands + 0.4f; }, 4);
    player.Until("and back", [&] { return player.At("Snowman").x < stands + 0.1f; }, 2);
  }
  EXPECT_FALSE(player.Thing("Snowman").Get<RunsAhead>()->Placed());
}

TEST(SnowGlobe, SlipsOutOfAHandThatTurnsOnOnIce) {
  LevelPlayer player("Snow Globe");
  Turn(-3)(player), ChaseOntoIce(-1)(player);
  const Vec2 globe = player.At("Globe");
  player.Point(globe);
  player.Press();
  EXPECT_TRUE(GameCursor::Input()->isHoldingObject);
  for (float way = 0; way < 3; way += 0.1f, player.Frames()) player.Point(globe - Vec2{way, 0});
  EXPECT_FALSE(GameCursor::Input()->isHoldingObject) << "it is seen to open";
  player.Release();
}

TEST(SnowGlobe, OnceHeHasGotAwayTheCatLongsForHim) {
  LevelPlayer player("Snow Globe");
  player.Wait(8);
  EXPECT_FALSE(SomebodyThinks(player)) << "nobody has turned it";
  Turn(-3)(player);
  player.Until("she does", [&] { return SomebodyThinks(player); });
}

TEST(SnowGlobe, ComesHomeEvenWhenTheHandTurnsOnAndOn) {
  LevelPlayer player("Snow Globe");
  Turn(-4)(player), ChaseOntoIce(-1)(player);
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

TEST(SnowGlobe, ShakenItLetsItSnowAndTheSnowmanSways) {
  LevelPlayer player("Snow Globe");
  player.Click(player.At("Foot"));
  player.Until("he sways", [&] { return std::abs(ShorterTurn(0, player.Thing("Runner").Rotation())) > 10; }, 1);
  auto seen = [&](const char* flake) { return player.Thing(flake).Get<SpriteRenderer>()->color.a; };
  player.Until("it snows", [&] { return seen("Flake 1") + seen("Flake 2") > 0.5f; }, 1);
  player.Until(
      "he stands again", [&] { return player.Thing("Runner").Get<SpriteRenderer>()->sprite->name == "snowman"; }, 3);
  const float patch = player.At("Patch").x;
  player.Try("Foot", player.At("Foot") - Vec2{2, 0});
  EXPECT_NEAR(player.At("Patch").x, patch - 2, 0.2f) << "it turns it, too";
  EXPECT_EQ(player.At("Foot").x, player.At("Globe").x);
}

}  // namespace
