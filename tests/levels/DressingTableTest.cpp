#include "game/mechanics/fire/Candle.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Snuff() {
  return [](LevelPlayer& player) { player.Touch("Candle"); };
}

const LevelSolution s_inMoonlight{"Dressing Table", "MirrorCandleController_0", {Put("Mirror", {4, 0.4f}), Snuff()}};

TEST(DressingTable, TheMirrorAndTheDarkComeInEitherOrder) {
  LevelPlayer player("Dressing Table");
  Snuff()(player);
  EXPECT_FALSE(player.Thing("Candle").Get<Candle>()->IsLit());
  player.Put("Mirror", {2, 0});
  EXPECT_EQ(player.Solution(), "") << "it shows half a bed";
  player.Put("Mirror", {3.5f, 0});
  EXPECT_EQ(player.Solution(), s_inMoonlight.id);
}

}  // namespace
