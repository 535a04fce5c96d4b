#include "game/levels/television_shelf/GameboyMiniGame.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Move s_putAway = Put("Console", {5.7f, 2});

const LevelSolution s_played{"Television Shelf",
                             "Draggables_0",
                             {s_putAway, Tap("Left"), Tap("Left"), Tap("Round"), Tap("Round"), Tap("Round")}};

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
  for (const char* key : {"Right", "Up"}) player.Tap(key);
  EXPECT_EQ(console.gameBoyData.shapePosition, start) << "it stands at the edge";
  player.Tap("Left");
  EXPECT_EQ(console.gameBoyData.shapePosition, start - Vec2(0.5f, 0));
  EXPECT_EQ(player.At("Console"), at);
  EXPECT_FALSE(console.wasInteractedWith);
}

TEST(TelevisionShelf, TheRealCatDoesAsTheTinyOneDoes) {
  LevelPlayer player("Television Shelf");
  const float start = player.At("Cat").x;
  player.Tap("Left");
  player.Wait(0.5f);
  EXPECT_LT(player.At("Cat").x, start - 0.4f);
  for (int i = 0; i < 3; ++i) player.Tap("Round");
  EXPECT_TRUE(player.Thing("Asleep").IsActive());
  player.Until("it wakes up beside its cushion", [&] { return player.Thing("Stands").IsActive(); }, 3);
  EXPECT_EQ(Console(player).gameBoyData.shapeIndex, 1);
}

TEST(TelevisionShelf, TheCatYawnsWhileAGameGoesOnThatWasPutAway) {
  LevelPlayer player("Television Shelf");
  const auto yawns = [&] { return player.Thing("Stands").Child("Yawn")->IsActive(); };
  player.Tap("Left");
  for (int i = 0; i < 8; ++i, player.Wait(1)) EXPECT_FALSE(yawns());
  s_putAway(player);
  player.Until("it is late", yawns);
}

TEST(TelevisionShelf, LeansWhileItsGameGoesOn) {
  LevelPlayer player("Television Shelf");
  s_putAway(player);
  player.Wait(1);
  EXPECT_TRUE(Console(player).isMisfit);
  EXPECT_EQ(player.Solution(), "");
}

}  // namespace
