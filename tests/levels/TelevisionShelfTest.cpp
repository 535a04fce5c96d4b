#include "game/levels/television_shelf/GameboyMiniGame.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Move s_putAway = Put("Console", {5.7f, 2});

const LevelSolution s_played{
    "Television Shelf",
    "Draggables_0",
    {s_putAway, Tap("Up"), Tap("Left"), Tap("Left"), Tap("Up"), Tap("Round"), Tap("Round"), Tap("Round")}};

GameboyMiniGame& Console(LevelPlayer& player) { return dynamic_cast<GameboyMiniGame&>(player.Loose("Console")); }

TEST(TelevisionShelf, MayBePlayedBeforeItIsPutAway) {
  LevelPlayer player("Television Shelf");
  for (std::size_t i = 1; i < s_played.moves.size(); ++i) s_played.moves[i](player);
  EXPECT_TRUE(Console(player).IsMinigameSolved());
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "");
  s_putAway(player);
  player.Until("it is solved", [&] { return player.Solution() == "Draggables_0"; }, 3);
}

TEST(TelevisionShelf, HasKeysThatOnlyPlay) {
  LevelPlayer player("Television Shelf");
  GameboyMiniGame& console = Console(player);
  const Vec2 at = player.At("Console"), start = console.gameBoyData.shapePosition;
  player.Tap("Left");
  EXPECT_TRUE(console.IsOn());
  EXPECT_EQ(console.gameBoyData.shapePosition, start) << "the first press switches it on";
  player.Tap("Right");
  EXPECT_EQ(console.gameBoyData.shapePosition, start) << "it stands at the edge";
  player.Tap("Left");
  EXPECT_EQ(console.gameBoyData.shapePosition, start - Vec2(0.5f, 0));
  EXPECT_EQ(player.At("Console"), at);
  EXPECT_FALSE(console.wasInteractedWith);
}

TEST(TelevisionShelf, LeansWhileItsGameGoesOn) {
  LevelPlayer player("Television Shelf");
  s_putAway(player);
  player.Wait(1);
  EXPECT_TRUE(Console(player).isMisfit);
  EXPECT_EQ(player.Solution(), "");
}

}  // namespace
