#include "game/mechanics/switches/IndexedSprite.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Move s_ears = Tap("Ears Block"), s_eyes = Tap("Eyes Block"), s_mouth = Tap("Mouth Block");

const LevelSolution s_pleased{"Picture Blocks", "Indexables_0", {s_mouth, s_eyes, s_eyes}};
const LevelSolution s_startled{"Picture Blocks", "Indexables_1", {s_ears, s_mouth, s_mouth}};
const LevelSolution s_cross{"Picture Blocks", "Indexables_2", {s_eyes, s_ears, s_ears}};

TEST(PictureBlocks, AreCopiedByTheCat) {
  LevelPlayer player("Picture Blocks");
  for (const char* turned : {"Ears", "Eyes", "Mouth", "Ears"}) {
    player.Tap(std::string(turned) + " Block");
    for (const char* part : {"Ears", "Eyes", "Mouth"}) {
      SCOPED_TRACE(part);
      const int shown = player.Thing(std::string(part) + " Block").Get<IndexedSprite>()->CurrentIndex;
      EXPECT_EQ(player.Thing("Cat").AtPath(std::string("Head/") + part)->Get<IndexedSprite>()->CurrentIndex, shown);
    }
  }
}

TEST(PictureBlocks, TheOddOneStandsOut) {
  LevelPlayer player("Picture Blocks");
  const Vec2 inTower = player.At("Eyes Block");
  player.Tap("Mouth Block");  // as pleased as the ears
  EXPECT_GT(player.At("Eyes Block").x, inTower.x + 0.2f);
  player.Tap("Ears Block");  // now the ears are, but the mouth isn't
  EXPECT_NEAR(player.At("Eyes Block").x, inTower.x, 0.01f);
}

}  // namespace
